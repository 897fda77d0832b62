using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.UI.Hud;

/// <summary>Makes way for a window that brings purses of its own.</summary>
public sealed class TopHudView : Component
{
    protected override void OnCreated() => GameCore.Instance.EventManager.SubscribeTo<TopHudChangeStateRequestedEvent>(OnChangeRequested);

    private void OnChangeRequested(TopHudChangeStateRequestedEvent e) => Object.Active = e.IsActive;
}
