using Embermoor.Engine;

namespace Embermoor.DevTools.Cheats;

/// <summary>Opens a developers' window, and is there only while that is closed.</summary>
public sealed class OpenCheatButton : Component
{
    [Content(Required = true)] private CheatWindow _window = null!;

    protected override void OnCreated()
    {
        _window.Hidden += () => Object.Active = true;
        Get<Button>()!.OnClick += () =>
        {
            Object.Active = false;
            _window.ShowRequest();
        };
    }
}
