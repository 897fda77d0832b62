namespace Embermoor.Engine;

/// <summary>All live colliders and bodies of a host. Colliders' volumes are recomputed lazily.</summary>
internal sealed class PhysicsWorld
{
    private readonly Stack<int> _free = new();
    private readonly List<Collider> _stale = [];
    private readonly BodyMover _mover;
    private readonly Sensors _sensors;
    private int _used, _orders;
    private Layers? _layers;

    public PhysicsWorld()
    {
        _mover = new BodyMover(this);
        _sensors = new Sensors(this);
    }

    public Layers Layers => _layers ??= Layers.Read(Path.Combine(Folders.Content, "Layers.xml"));

    /// <summary>By slot; zones too.</summary>
    public Collider?[] Colliders { get; private set; } = new Collider?[256];
    public Volume[] Volumes { get; private set; } = new Volume[256];

    /// <summary>The solid ones only.</summary>
    public VolumeGrid Grid { get; } = new();

    public List<Body> Bodies { get; } = [];

    /// <summary>The layers on which there is or was a solid collider without a body.</summary>
    public int WallLayers { get; private set; }

    public void Step()
    {
        _mover.MoveAll();
        _mover.NotifyListeners();
        _sensors.Update();
    }

    public void Add(Collider collider)
    {
        if (!_free.TryPop(out var slot))
            slot = _used++;
        if (slot == Colliders.Length)
        {
            Colliders = Grown(Colliders);
            Volumes = Grown(Volumes);
        }

        (collider.Slot, collider.Order) = (slot, ++_orders);
        Colliders[slot] = collider;
        ref readonly var volume = ref Measure(collider);
        if (!collider.Zone)
        {
            Grid.Add(slot, 1 << collider.Layer, volume.Centre - volume.Reach, volume.Centre + volume.Reach);
            FindOwner(collider);
        }

        FindListeners(collider);
    }

    public void Remove(Collider collider)
    {
        if (!collider.Zone)
        {
            Grid.Remove(collider.Slot);
            SetOwner(collider, null);
        }

        _sensors.Remove(collider);
        Colliders[collider.Slot] = null;
        _free.Push(collider.Slot);
        collider.Slot = -1;
    }

    public void ChangeLayer(Collider collider)
    {
        if (collider.Zone)
            return;

        NoteWall(collider);
        var volume = Volumes[collider.Slot];
        Grid.Remove(collider.Slot);
        Grid.Add(collider.Slot, 1 << collider.Layer, volume.Centre - volume.Reach, volume.Centre + volume.Reach);
    }

    public void FindListeners(Collider collider) => _sensors.Refresh(collider);

    public void MeasureLater(Collider collider)
    {
        collider.IsStale = true;
        _stale.Add(collider);
    }

    /// <summary>Recomputes the volumes of all colliders that moved or were resized, so that queries are up to date.</summary>
    public void SyncColliders()
    {
        if (_stale.Count == 0)
            return;

        for (var i = 0; i < _stale.Count; i++)
        {
            var collider = _stale[i];
            collider.IsStale = false;
            if (collider.Slot < 0)
                continue;

            ref readonly var volume = ref Measure(collider);
            if (collider.Zone)
                continue;

            var reach = volume.Reach;
            Grid.Move(collider.Slot, volume.Centre - reach, volume.Centre + reach);
        }

        _stale.Clear();
    }

    private ref readonly Volume Measure(Collider collider)
    {
        ref var volume = ref Volumes[collider.Slot];
        volume = collider.Measure();
        (volume.Order, volume.IsBody) = (collider.Order, collider.Owner != null);
        return ref volume;
    }

    public void Add(Body body)
    {
        body.Slot = Bodies.Count;
        Bodies.Add(body);
        Adopt(body.Object);
    }

    public void Remove(Body body)
    {
        var last = Bodies[^1];
        Bodies[body.Slot] = last;
        last.Slot = body.Slot;
        Bodies.RemoveAt(Bodies.Count - 1);
        body.Slot = -1;
    }

    public void FindOwner(Collider collider)
    {
        SetOwner(collider, collider.Body);
        NoteWall(collider);
    }

    private void NoteWall(Collider collider)
    {
        if (collider.Owner == null)
            WallLayers |= 1 << collider.Layer;
    }

    /// <summary>A body that is enabled late finds its colliders already live.</summary>
    private void Adopt(SceneObject top)
    {
        for (var i = 0; i < top.Components.Count; i++)
        {
            if (top.Components[i] is Collider { Slot: >= 0, Zone: false } collider)
                FindOwner(collider);
        }

        for (var i = 0; i < top.ChildList.Count; i++)
            Adopt(top.ChildList[i]);
    }

    private void SetOwner(Collider collider, Body? owner)
    {
        if (collider.Owner == owner)
            return;

        collider.Owner?.Colliders.Remove(collider);
        collider.Owner = owner;
        owner?.Colliders.Add(collider);
        Volumes[collider.Slot].IsBody = owner != null;
    }

    private static T[] Grown<T>(T[] array)
    {
        Array.Resize(ref array, array.Length * 2);
        return array;
    }
}
