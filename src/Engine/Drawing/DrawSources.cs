namespace Embermoor.Engine;

/// <summary>Everything of the world that can be drawn, kept by kind.</summary>
internal sealed class DrawSources
{
    private readonly Dictionary<MeshKind, MeshBatch> _batches = [];

    public List<MeshBatch> Batches { get; } = [];
    public List<Camera> Cameras { get; } = [];
    public List<Lamp> Lamps { get; } = [];

    public MeshBatch BatchFor(MeshKind kind)
    {
        if (_batches.TryGetValue(kind, out var batch))
            return batch;
        _batches[kind] = batch = new MeshBatch(kind);
        Batches.Add(batch);
        return batch;
    }
}
