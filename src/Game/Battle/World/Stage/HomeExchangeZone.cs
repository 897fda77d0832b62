using Embermoor.Core;
using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.Battle.World.Stage;

/// <summary>Says when the hero comes home and when he leaves.</summary>
public sealed class HomeExchangeZone : Component, IZoneListener
{
    private EventManager _eventManager = null!;

    public void OnZoneEnter(Collider other)
    {
        if (other.Tag == Tags.Player)
            _eventManager.PushEvent<ReturnToBaseEvent>();
    }

    public void OnZoneExit(Collider other)
    {
        if (other.Tag == Tags.Player)
            _eventManager.PushEvent<LeaveFromBaseEvent>();
    }

    protected override void OnCreated() => _eventManager = GameCore.Instance.EventManager;
    protected override void OnDisabled() => _eventManager.PushEvent<LeaveFromBaseEvent>();
}
