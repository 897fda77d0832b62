using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.Battle.World.Stage;

/// <summary>Hides its object while the player can't steer.</summary>
public sealed class JoystickEventListener : Component
{
    private EventManager _eventManager = null!;

    protected override void OnCreated()
    {
        _eventManager = GameCore.Instance.EventManager;
        _eventManager.SubscribeTo<JoystickEventData>(ProcessData);
    }

    protected override void OnDestroyed() => _eventManager.UnSubscribeFrom<JoystickEventData>(ProcessData);

    private void ProcessData(JoystickEventData data) => Object.Active = data.IsActive;
}
