using Embermoor.Core;
using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.Battle.World.Stage;

/// <summary>A zone that reacts when the hero enters or leaves it.</summary>
public class PlayerTrigger : Component, IZoneListener
{
    public event Action? OnPlayerEnter;

    protected EventManager EventManager { get; private set; } = null!;

    public void OnZoneEnter(Collider other)
    {
        if (other.Tag == Tags.Player)
            OnPlayerInTrigger();
    }

    public void OnZoneExit(Collider other)
    {
        if (other.Tag == Tags.Player)
            OnPlayerExitTrigger();
    }

    protected override void OnStarted()
    {
        Object.Layer = LayerTable.Parse("PlayerTrigger");
        EventManager = GameCore.Instance.EventManager;
    }

    protected virtual void OnPlayerInTrigger() => OnPlayerEnter?.Invoke();
    protected virtual void OnPlayerExitTrigger() { }
}
