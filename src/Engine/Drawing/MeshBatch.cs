using System.Numerics;

namespace Embermoor.Engine;

/// <summary>What parts must share to be drawn in one call.</summary>
internal readonly record struct MeshKind(Mesh Mesh, MeshLayer Layer, bool Line, bool CastsShadow, Material? Material = null);

/// <summary>All live parts of one kind, with their matrices.</summary>
internal sealed class MeshBatch(MeshKind kind)
{
    private InterpolatedMatrix[] _matrices = new InterpolatedMatrix[4];

    public MeshKind Kind { get; } = kind;
    public List<MeshPart> Parts { get; } = [];

    /// <summary>Static instances.</summary>
    public List<StaticChunk> Chunks { get; } = [];

    public bool IsEmpty => Parts.Count + Chunks.Count == 0;

    /// <summary>The mesh's bounding sphere.</summary>
    public Vector3 Centre => (Kind.Mesh.Data.Low + Kind.Mesh.Data.High) / 2;
    public Vector3 HalfSize => (Kind.Mesh.Data.High - Kind.Mesh.Data.Low) / 2;
    public float Radius => (Kind.Mesh.Data.High - Kind.Mesh.Data.Low).Length() / 2;

    public void Add(MeshPart part)
    {
        part.Batch = this;
        part.Slot = Parts.Count;
        Parts.Add(part);
        if (Parts.Count > _matrices.Length)
            Array.Resize(ref _matrices, _matrices.Length * 2);
        _matrices[part.Slot].Reset();
    }

    public void Remove(MeshPart part)
    {
        var last = Parts[^1];
        Parts[part.Slot] = last;
        _matrices[part.Slot] = _matrices[last.Slot];
        last.Slot = part.Slot;
        Parts.RemoveAt(Parts.Count - 1);
        part.Batch = null;
    }

    /// <summary>After each frame.</summary>
    public void RecordTransforms()
    {
        for (var i = 0; i < Parts.Count; i++)
            _matrices[i].Record(Parts[i].Transform.World);
    }

    public void MatrixOf(int slot, float blend, out Matrix4x4 matrix) => _matrices[slot].At(blend, out matrix);
}
