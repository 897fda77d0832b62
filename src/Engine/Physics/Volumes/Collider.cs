using System.Numerics;

namespace Embermoor.Engine;

/// <summary>
/// A solid shape that rays hit, or a trigger zone that reports what is inside. It stays upright, however its object is tilted.
/// </summary>
public abstract class Collider : Component
{
    private bool _watches;

    /// <summary>
    /// A trigger: tells the <see cref="IZoneListener"/>s on its object which solid colliders are inside. Nothing collides with it.
    /// </summary>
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

    /// <summary>
    /// The shape's offset in local space. Without one a sphere is centred on the object's position, and the others stand on it.
    /// </summary>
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

    /// <summary>The index in the physics world's lists while live, or -1.</summary>
    internal int Slot { get; set; } = -1;

    /// <summary>A new, higher number each time the collider is enabled.</summary>
    internal int Order { get; set; }

    /// <summary>Its volume is queued to be recomputed.</summary>
    internal bool IsStale { get; set; }

    /// <summary>Cached at the last change of the hierarchy; physics needs it too often to look it up.</summary>
    internal Body? Owner { get; set; }

    internal Sensor? Sensor { get; set; }

    internal abstract Volume Measure();

    private protected override void EngineEnabled()
    {
        if (!_watches)
            Transform.Watch(BecomeStale);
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
