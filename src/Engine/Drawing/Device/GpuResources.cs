namespace Embermoor.Engine;

/// <summary>Copies on the graphics card. They go when nobody refers any more to what they were made from.</summary>
/// <param name="forget">For sources that live on: another copy can be made of them.</param>
internal sealed class GpuResources<TSource, TCopy>(Action<TCopy> unload, Action<TSource> forget, Predicate<TSource>? isDropped = null) where TSource : class
{
    private readonly List<(WeakReference<TSource> Source, TCopy Copy)> _all = [];
    private int _next;

    public void Add(TSource source, TCopy copy) => _all.Add((new WeakReference<TSource>(source), copy));

    /// <summary>Once a picture: looks at one copy whether it is still needed.</summary>
    public void Sweep()
    {
        if (_all.Count == 0)
            return;
        _next = (_next + 1) % _all.Count;
        if (_all[_next].Source.TryGetTarget(out var source) && isDropped?.Invoke(source) != true)
            return;
        Unload(_next);
        _all.RemoveAt(_next);
    }

    public void Unload()
    {
        for (var i = 0; i < _all.Count; i++)
            Unload(i);
        _all.Clear();
    }

    private void Unload(int number)
    {
        unload(_all[number].Copy);
        if (_all[number].Source.TryGetTarget(out var source))
            forget(source);
    }
}
