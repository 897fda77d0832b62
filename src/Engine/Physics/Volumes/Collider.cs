using System.Numerics;

namespace Embermoor.Engine;

/// <summary>A solid shape that rays meet, or a zone that hears what is in it. It stands upright, however its object leans.</summary>
public abstract class Collider : Component, ITransformWatcher
{
    private bool _watches;

    /// <summary>Zones tell the <see cref="IZoneListener"/>s on their object which solid colliders are inside. Nothing else meets them.</summary>
    public bool Zone
    {
        get;
        set
        {
            if (field == value)
                return;
            var wasLive = Slot >= 0;
            if (wasLive)
                EngineDisabled();
            field = value;
            if (wasLive)
                EngineEnabled();
        }
    }

    /// <summary>Moves the shape in the object's space. Without it a ball lies around the object's place, the others stand on it.</summary>
    public Vector3 Offset { get; set => Change(ref field, value); }

    public string Tag => Object.Tag;
    public int Layer => Object.Layer;

    /// <summary>The nearest one on the object or above it, or null.</summary>
    public Body? Body => Object.GetInParents<Body>();

    public Bounds Bounds
    {
        get
        {
            var volume = Measure();
            var reach = volume.Reach;
            return new Bounds(
                new Vector3(volume.Centre.X, (volume.Low + volume.High) / 2, volume.Centre.Y),
                new Vector3(reach.X, (volume.Top - volume.Bottom) / 2, reach.Y));
        }
    }

    /// <summary>The place in the lists of the physics while live, else -1.</summary>
    internal int Slot { get; set; } = -1;

    /// <summary>A new, higher number each time the collider is switched on.</summary>
    internal int Order { get; set; }

    /// <summary>Waits in the list of those to be measured anew.</summary>
    internal bool IsStale { get; set; }

    /// <summary>As of the last change above; the physics asks too often to look it up.</summary>
    internal Body? Owner { get; set; }

    internal Sensor? Sensor { get; set; }

    internal abstract Volume Measure();

    private protected override void EngineEnabled()
    {
        if (!_watches)
            Transform.Watch(this);
        _watches = true;
        Runtime.Current.Physics.Add(this);
    }

    private protected override void EngineDisabled() => Runtime.Current.Physics.Remove(this);

    internal override void LayerChanged()
    {
        if (Slot >= 0)
            Runtime.Current.Physics.ChangeLayer(this);
    }

    internal override void SiblingsChanged()
    {
        if (Slot >= 0)
            Runtime.Current.Physics.FindListeners(this);
    }

    internal override void ParentChanged()
    {
        if (!Zone)
            Runtime.Current.Physics.FindOwner(this);
    }

    void ITransformWatcher.PlacementChanged() => BecomeStale();

    private protected void Change<T>(ref T field, T value)
    {
        field = value;
        BecomeStale();
    }

    private void BecomeStale()
    {
        if (Slot >= 0 && !IsStale)
            Runtime.Current.Physics.MeasureLater(this);
    }
}
