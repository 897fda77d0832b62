using Embermoor.Battle.World.Stage;
using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.Battle.UI.Movement;

/// <summary>Hides its object while the player can't steer.</summary>
public sealed class JoystickEventListener : Component
{
    protected override void OnCreated() => GameCore.Instance.EventManager.SubscribeTo<JoystickEventData>(ProcessData);

    private void ProcessData(JoystickEventData data) => Object.Active = data.IsActive;
}
