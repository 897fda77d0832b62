namespace Embermoor.Engine;

/// <summary>What parts must share to be drawn in one call.</summary>
internal readonly record struct MeshKind(Mesh Mesh, MeshLayer Layer, bool Line, bool CastsShadow);

/// <summary>All live parts of one kind.</summary>
internal sealed class MeshBatch(MeshKind kind)
{
    public MeshKind Kind { get; } = kind;
    public List<MeshPart> Parts { get; } = [];

    public void Add(MeshPart part)
    {
        part.Batch = this;
        part.Slot = Parts.Count;
        Parts.Add(part);
    }

    public void Remove(MeshPart part)
    {
        var last = Parts[^1];
        Parts[part.Slot] = last;
        last.Slot = part.Slot;
        Parts.RemoveAt(Parts.Count - 1);
        part.Batch = null;
    }
}
