using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Modes.Home;

namespace Embermoor.Modes.Gates;

/// <summary>
/// Deactivates an object for two frames when the hero is teleported to the hub. This makes the hub's trigger zone report his return, even
/// if he was inside it before.
/// </summary>
public sealed class TeleportGameObjectToggler : Component
{
    [Content(Required = true)] private SceneObject _toggledGo = null!;

    protected override void OnStarted() => GameCore.Instance.EventManager.SubscribeTo<TeleportToBaseTriggeredEvent>(OnTeleported);

    private void OnTeleported(TeleportToBaseTriggeredEvent e) => ToggleAsync().Forget(this);

    private async Task ToggleAsync()
    {
        _toggledGo.Active = false;
        await Frame.Next(UntilDestroyed);
        await Frame.Next(UntilDestroyed);
        _toggledGo.Active = true;
    }
}
