using Embermoor.Core;
using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.Battle.World.Stage;

/// <summary>A zone that reacts when the hero enters or leaves it.</summary>
public class PlayerTrigger : Component, IZoneListener
{
    public event Action? OnPlayerEnter;

    public bool HasHero { get; private set; }

    protected EventManager EventManager { get; private set; } = null!;

    public void OnZoneEnter(Collider other)
    {
        if (other.Tag != Tags.Player)
            return;

        HasHero = true;
        OnPlayerInTrigger();
    }

    public void OnZoneExit(Collider other)
    {
        if (other.Tag != Tags.Player)
            return;

        HasHero = false;
        OnPlayerExitTrigger();
    }

    protected override void OnStarted()
    {
        Object.Layer = LayerTable.Parse("PlayerTrigger");
        EventManager = GameCore.Instance.EventManager;
    }

    protected override void OnDisabled() => HasHero = false;
    protected virtual void OnPlayerInTrigger() => OnPlayerEnter?.Invoke();
    protected virtual void OnPlayerExitTrigger() { }
}
