namespace Embermoor.Engine;

/// <summary>Copies on the graphics card. They go when nobody refers any more to what they were made from.</summary>
internal sealed class Uploads<TSource, TCopy>(Action<TCopy> unload) where TSource : class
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
        if (_all[_next].Source.TryGetTarget(out _))
            return;
        unload(_all[_next].Copy);
        _all.RemoveAt(_next);
    }

    /// <param name="forget">For sources that outlive the window; another one uploads them again.</param>
    public void Unload(Action<TSource> forget)
    {
        foreach (var (reference, copy) in _all)
        {
            unload(copy);
            if (reference.TryGetTarget(out var source))
                forget(source);
        }
        _all.Clear();
    }
}
