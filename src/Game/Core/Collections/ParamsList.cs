namespace Embermoor.Core.Collections;

/// <summary>A short-lived list from a pool: fill it, hand its list on, dispose it. Whoever got the list must not keep it.</summary>
public readonly ref struct ParamsList<T>
{
    private static readonly Stack<List<T>> Pool = new();

    private readonly List<T> _inner;

    internal ParamsList(scoped ReadOnlySpan<T> elements)
    {
        _inner = Pool.Count > 0 ? Pool.Pop() : [];
        _inner.AddRange(elements);
    }

    public void Add(T element) => _inner.Add(element);
    public void AddRange(IEnumerable<T> collection) => _inner.AddRange(collection);
    public void Clear() => _inner.Clear();

    /// <summary>Adds the elements and returns the same list, so that calls can be chained.</summary>
    public ParamsList<T> Params(params scoped ReadOnlySpan<T> elements)
    {
        _inner.AddRange(elements);
        return this;
    }

    public List<T> GetList() => _inner;

    public void Dispose()
    {
        _inner.Clear();
        Pool.Push(_inner);
    }
}

public static class ParamsList
{
    public static ParamsList<T> Create<T>() => new([]);
    public static ParamsList<T> Params<T>(params ReadOnlySpan<T> elements) => new(elements);
}
