using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.UI.Hud;

/// <summary>Hides the top of the HUD while a window shows the player's currencies itself.</summary>
public sealed class TopHudView : Component
{
    protected override void OnCreated() => GameCore.Instance.EventManager.SubscribeTo<TopHudChangeStateRequestedEvent>(OnChangeRequested);

    private void OnChangeRequested(TopHudChangeStateRequestedEvent e) => Object.Active = e.IsActive;
}
