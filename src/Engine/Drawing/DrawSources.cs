namespace Embermoor.Engine;

/// <summary>Everything drawable in the world, by kind.</summary>
internal sealed class DrawSources
{
    private readonly Dictionary<MeshKind, MeshBatch> _batches = [];

    public List<MeshBatch> Batches { get; } = [];
    public List<Camera> Cameras { get; } = [];
    public HashSet<Lamp> Lamps { get; } = [];
    public List<MainLight> Lights { get; } = [];
    public List<Atmosphere> Atmospheres { get; } = [];
    public List<Ground> Grounds { get; } = [];

    /// <summary>Values that all shaders share.</summary>
    public Material Global { get; } = new();

    public DrawList List { get; } = new();

    /// <summary>False in a headless host, where nothing is rendered.</summary>
    public bool IsShown { get; set; }

    /// <summary>How many windows want the blurred backdrop in place of the world.</summary>
    public int BackdropRequests { get; set; }

    public MeshBatch BatchFor(MeshKind kind)
    {
        if (_batches.TryGetValue(kind, out var batch))
            return batch;

        _batches[kind] = batch = new MeshBatch(kind);
        Batches.Add(batch);
        return batch;
    }

    /// <summary>Drops empty batches, and with them their meshes.</summary>
    public void ReleaseUnused() => Batches.RemoveAll(batch => batch.IsEmpty && _batches.Remove(batch.Kind));

    /// <summary>Called after each simulation frame, so that rendering can interpolate between two of them.</summary>
    public void RecordTransforms()
    {
        foreach (var batch in Batches)
            batch.RecordTransforms();
        foreach (var camera in Cameras)
            camera.RecordTransform();
    }
}
