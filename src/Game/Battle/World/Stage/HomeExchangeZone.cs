using Embermoor.Core;
using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.Battle.World.Stage;

/// <summary>Raises events when the hero enters or leaves the settlement, for example for the music.</summary>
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
