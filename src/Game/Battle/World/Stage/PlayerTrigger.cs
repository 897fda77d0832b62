using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.Battle.World.Stage;

/// <summary>A zone that the hero walks into.</summary>
public class PlayerTrigger : Component, IZoneListener
{
    public event Action? OnPlayerEnter;

    protected EventManager EventManager { get; private set; } = null!;

    public void OnZoneEnter(Collider other)
    {
        if (other.Tag == PlayerTag)
            OnPlayerInTrigger();
    }

    public void OnZoneExit(Collider other)
    {
        if (other.Tag == PlayerTag)
            OnPlayerExitTrigger();
    }

    protected override void OnStarted()
    {
        Object.Layer = LayerTable.Parse("PlayerTrigger");
        EventManager = GameCore.Instance.EventManager;
    }

    protected virtual void OnPlayerInTrigger() => OnPlayerEnter?.Invoke();
    protected virtual void OnPlayerExitTrigger() { }

    private const string PlayerTag = "Player";
}
