using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.DevTools.Cheats;

/// <summary>Brings menu and console into the scene of a developer's build, and into no other.</summary>
public sealed class CheatPanelSpawner : Component
{
    [Content(Required = true)] private Template _panel = null!;

    protected override void OnStarted()
    {
        if (GameCore.Instance.Config.EnableCheats)
            _panel.Spawn(Object);
    }
}
