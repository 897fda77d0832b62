using System.Numerics;

namespace Embermoor.Engine;

/// <summary>The instances of one kind of part within one square of the map.</summary>
internal sealed class StaticChunk(int layer)
{
    private Vector3 _low = new(float.MaxValue), _high = new(float.MinValue);

    public int Layer { get; } = layer;
    public List<Matrix4x4> Matrices { get; } = [];
    public Vector3 Centre => (_low + _high) / 2;
    public float Radius => (_high - _low).Length() / 2;

    public void Add(Matrix4x4 matrix, Vector3 centre, float radius)
    {
        var mark = Look.Plain;
        (matrix.M14, matrix.M24, matrix.M34, matrix.M44) = (mark.X, mark.Y, mark.Z, mark.W);
        Matrices.Add(matrix);
        _low = Vector3.Min(_low, centre - new Vector3(radius));
        _high = Vector3.Max(_high, centre + new Vector3(radius));
    }
}

/// <summary>
/// Large numbers of instances that never move: grass, woods. They are not scene objects and cost nothing until they are visible; culling
/// skips a whole chunk at once.
/// </summary>
internal sealed class StaticInstances(int layer)
{
    private const float ChunkSize = 10;

    private readonly Dictionary<(MeshKind, int, int), StaticChunk> _squares = [];

    public void Add(Template template, in Matrix4x4 matrix)
    {
        var square = ((int)MathF.Floor(matrix.M41 / ChunkSize), (int)MathF.Floor(matrix.M43 / ChunkSize));
        foreach (var part in template.Root.GetAllInChildren<MeshPart>(inactiveToo: true))
        {
            if (part.Kind is not { } kind)
                continue;

            var batch = Runtime.Current.DrawSources.BatchFor(kind);
            if (!_squares.TryGetValue((kind, square.Item1, square.Item2), out var copies))
                _squares[(kind, square.Item1, square.Item2)] = copies = new StaticChunk(layer);
            var own = part.Transform.World * matrix;
            copies.Add(own, Vector3.Transform(batch.Centre, own), batch.Radius * DrawList.MaxScale(own));
        }
    }

    public void Show()
    {
        foreach (var ((kind, _, _), square) in _squares)
            Runtime.Current.DrawSources.BatchFor(kind).Chunks.Add(square);
    }

    public void Hide()
    {
        foreach (var ((kind, _, _), square) in _squares)
            Runtime.Current.DrawSources.BatchFor(kind).Chunks.Remove(square);
    }
}
