using Embermoor.Engine;
using Embermoor.Resources.Pools;

namespace Embermoor.Battle.Pickups;

/// <summary>Loot that has fallen to the ground and flies to the hero by itself.</summary>
public abstract class BaseLootController : IdentifiableComponentPoolItem
{
    [Content] private bool _autoCollectingAfterSpawn = true;

    /// <summary>Seconds that the loot lies on the ground before it flies to the hero.</summary>
    [Content] private int _delayBeforeAutoCollect = 0;

    private Action? _collectSound;
    private IDisposable? _timer;

    /// <summary>Raised once, when the loot is collected. Its handlers are removed then, since the object is pooled.</summary>
    public event Action? Collected;

    public bool IsCollected { get; protected set; }
    protected Transform Collector { get; private set; } = null!;
    protected bool CollectWithoutDelay { get; set; }

    public void TryToCollect()
    {
        if (!IsCollected)
            Collect();
    }

    public abstract void Collect();

    /// <summary>Collects the loot at once, without the flight to the hero.</summary>
    public abstract void CollectInstantly();

    protected void Setup(Transform collector, Action? collectSound) =>
        (IsCollected, Collector, _collectSound) = (false, collector, collectSound);

    /// <summary>Called when the loot lies on the ground.</summary>
    protected virtual void OnSpawned()
    {
        if (_autoCollectingAfterSpawn)
            _timer = After(CollectWithoutDelay ? 0 : _delayBeforeAutoCollect, TryToCollect);
    }

    /// <summary>Called when the loot has reached the hero.</summary>
    protected virtual void OnCollected()
    {
        _timer?.Dispose();
        _collectSound?.Invoke();
        IsCollected = true;
        var collected = Collected;
        Collected = null;
        collected?.Invoke();
        ReturnToPool();
    }
}
