using System.Numerics;

namespace Embermoor.Engine;

/// <summary>
/// What one camera sees in this picture: one entry for each kind of part, however many of them there are. The placements of a
/// kind lie together: whole ones, then those that dissolve or are transparent, then those that only throw a shadow into the view.
/// </summary>
internal sealed class DrawList
{
    public readonly record struct Entry(MeshBatch Batch, int First, int Whole, int Fading, int Casting)
    {
        public int Seen => Whole + Fading;
    }

    private readonly List<Matrix4x4> _fading = [], _casting = [];
    private Matrix4x4[] _places = new Matrix4x4[1024];
    private int _count;

    public List<Entry> Entries { get; } = [];
    public ReadOnlySpan<Matrix4x4> Places => _places.AsSpan(0, _count);

    /// <param name="mask">One bit for each layer that is seen.</param>
    /// <param name="blend">How far the picture is between the last frame (0) and this one (1).</param>
    public void Build(DrawSources drawn, in View view, int mask, float blend)
    {
        Entries.Clear();
        _count = 0;
        foreach (var batch in drawn.Batches)
            if (batch.Parts.Count > 0)
                Add(batch, view, mask, blend);
    }

    private void Add(MeshBatch batch, in View view, int mask, float blend)
    {
        if (_count + batch.Parts.Count > _places.Length)
            Array.Resize(ref _places, Math.Max(_places.Length * 2, _count + batch.Parts.Count));
        var data = batch.Kind.Mesh.Data;
        Vector3 middle = (data.Low + data.High) / 2;
        var radius = (data.High - data.Low).Length() / 2;
        var first = _count;
        _fading.Clear();
        _casting.Clear();
        for (var i = 0; i < batch.Parts.Count; i++)
        {
            var part = batch.Parts[i];
            if ((mask >> part.Object.Layer & 1) == 0)
                continue;
            batch.PlaceOf(i, blend, out var place);
            var centre = Vector3.Transform(middle, place);
            var size = radius * Longest(place);
            var isSeen = view.Sees(centre, size);
            if (!isSeen && !(batch.Kind.CastsShadow && view.Sees(centre, size + MathF.Max(0, centre.Y + size) * 0.9f)))
                continue;

            var mark = part.Look?.Packed ?? Look.Plain;
            (place.M14, place.M24, place.M34, place.M44) = (mark.X, mark.Y, mark.Z, mark.W);
            if (!isSeen)
                _casting.Add(place);
            else if (mark.Z > 0 || mark.W < 1)
                _fading.Add(place);
            else
                _places[_count++] = place;
        }
        var whole = _count - first;
        Append(_fading);
        Append(_casting);
        if (_count > first)
            Entries.Add(new Entry(batch, first, whole, _fading.Count, _casting.Count));
    }

    private void Append(List<Matrix4x4> places)
    {
        places.CopyTo(_places, _count);
        _count += places.Count;
    }

    private static float Longest(in Matrix4x4 m) => MathF.Sqrt(MathF.Max(
        m.M11 * m.M11 + m.M12 * m.M12 + m.M13 * m.M13,
        MathF.Max(m.M21 * m.M21 + m.M22 * m.M22 + m.M23 * m.M23, m.M31 * m.M31 + m.M32 * m.M32 + m.M33 * m.M33)));
}
