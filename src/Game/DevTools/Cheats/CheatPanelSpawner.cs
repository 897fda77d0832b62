using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.DevTools.Cheats;

/// <summary>Spawns the cheat menu and the options console if the configuration enables cheats.</summary>
public sealed class CheatPanelSpawner : Component
{
    [Content(Required = true)] private Template _panel = null!;

    protected override void OnStarted()
    {
        if (GameCore.Instance.Config.EnableCheats)
            _panel.Spawn(Object);
    }
}
