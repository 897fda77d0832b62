namespace Embermoor.Engine;

/// <summary>Everything of the world that can be drawn, kept by kind.</summary>
internal sealed class DrawSources
{
    private readonly Dictionary<MeshKind, MeshBatch> _batches = [];

    public List<MeshBatch> Batches { get; } = [];
    public List<Camera> Cameras { get; } = [];
    public List<Lamp> Lamps { get; } = [];
    public List<MainLight> Lights { get; } = [];
    public List<Atmosphere> Atmospheres { get; } = [];
    public List<Ground> Grounds { get; } = [];

    /// <summary>What every shader sees.</summary>
    public Material Global { get; } = new();

    public DrawList List { get; } = new();

    /// <summary>There is somebody to look.</summary>
    public bool IsShown { get; set; }

    /// <summary>How many windows want to see the world as a still.</summary>
    public int BackdropRequests { get; set; }

    public int Quality { get; set; } = 1;

    public MeshBatch BatchFor(MeshKind kind)
    {
        if (_batches.TryGetValue(kind, out var batch))
            return batch;
        _batches[kind] = batch = new MeshBatch(kind);
        Batches.Add(batch);
        return batch;
    }

    /// <summary>Forgets the kinds of which nothing is left, and with them their meshes.</summary>
    public void ReleaseUnused() => Batches.RemoveAll(batch => batch.IsEmpty && _batches.Remove(batch.Kind));

    /// <summary>After each frame, so that pictures can show what lies between two of them.</summary>
    public void RecordTransforms()
    {
        foreach (var batch in Batches)
            batch.RecordTransforms();
        foreach (var camera in Cameras)
            camera.RecordTransform();
    }
}
