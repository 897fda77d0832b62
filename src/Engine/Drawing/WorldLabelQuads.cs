using System.Runtime.InteropServices;

namespace Embermoor.Engine;

/// <summary>
/// Sorts the labels and bars over characters by texture, so that a crowd needs only a few draw calls. Each label keeps its own order; where
/// two overlap, the texts of both may be drawn over the bars of both.
/// </summary>
internal sealed class WorldLabelQuads
{
    private readonly List<QuadBatch> _layers = [];
    private readonly QuadBatch _sign = new();
    private int _count, _lowest;

    /// <summary>From the lowest to the highest, each with one texture.</summary>
    public ReadOnlySpan<QuadBatch> Layers => CollectionsMarshal.AsSpan(_layers)[.._count];

    public void Clear() => _count = _lowest = 0;

    /// <summary>Everything added from now on is drawn over what is already there.</summary>
    public void Raise() => _lowest = _count;

    public void Add(QuadSources quads, IWorldQuads source, in ViewPoint view, float blend)
    {
        _sign.Clear();
        quads.Emit(source, _sign, view, blend);
        var at = _lowest;
        foreach (var (texture, first, count) in _sign.Runs)
        {
            while (at < _count && _layers[at].Runs[0].Texture != texture)
                at++;
            if (at == _count)
                AddLayer();
            _layers[at].Add(_sign, texture, first, count);
        }
    }

    private void AddLayer()
    {
        if (_count == _layers.Count)
            _layers.Add(new QuadBatch());
        _layers[_count++].Clear();
    }
}
