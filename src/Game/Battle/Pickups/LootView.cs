using Embermoor.Engine;

namespace Embermoor.Battle.Pickups;

/// <summary>Loot shown as particles, which burst out, lie on the ground for a moment and fly to the collector.</summary>
public sealed class LootView : Component
{
    [Content(Required = true)] private Particles _ps = null!;

    /// <summary>Share of the particles' lifetime after which they lie still.</summary>
    [Content] private float _pauseTimeMultiplier = 0.7f;

    private IDisposable? _timer;

    public event Action? OnSpawned;
    public event Action? OnCollected;

    private float ShowTime => _ps.Life.Min * _pauseTimeMultiplier;

    public void Show(int count)
    {
        _ps.Target = null;
        _ps.Bursts[0].Count = count;
        _ps.Play();
        Wait(ShowTime, Drop);
    }

    public void Collect(Transform target)
    {
        _ps.Target = target;
        _ps.Play();
        Wait(_ps.Life.Max - ShowTime, SetCollected);
    }

    public void SetCollected()
    {
        _timer?.Dispose();
        _ps.Clear();
        OnCollected?.Invoke();
    }

    private void Drop()
    {
        _ps.Pause();
        OnSpawned?.Invoke();
    }

    private void Wait(float seconds, Action call)
    {
        _timer?.Dispose();
        _timer = After(seconds, call);
    }
}
