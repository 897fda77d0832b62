namespace Embermoor.Engine;

/// <summary>The contacts that one collider's listeners have been notified of.</summary>
internal sealed class Sensor(Collider collider)
{
    public Collider Collider { get; } = collider;
    public List<Component> Listeners { get; } = [];
    public List<Contact> Inside { get; private set; } = new(1);
    public List<Contact> Current { get; private set; } = new(1);

    /// <summary>The index in the list of live sensors, or -1.</summary>
    public int Slot { get; set; } = -1;

    public void SwapLists() => (Inside, Current) = (Current, Inside);

    public bool HasListeners()
    {
        for (var i = 0; i < Listeners.Count; i++)
        {
            if (Listeners[i].IsLive)
                return true;
        }

        return false;
    }
}

/// <summary>A contact with another collider, valid as long as that has not been disabled since.</summary>
internal readonly record struct Contact(Collider Other, int Order)
{
    public bool IsValid => Other.Slot >= 0 && Other.Order == Order;
}

/// <summary>Detects after each step which colliders entered and left zones. Solids that only touch act as sensors on both sides.</summary>
internal sealed class Sensors(PhysicsWorld world)
{
    private readonly List<Sensor> _live = [];
    private readonly List<(Sensor Sensor, int Order, Contact Who)> _exits = [], _enters = [];

    /// <summary>The listeners on the collider's object may have changed.</summary>
    public void Refresh(Collider collider)
    {
        var hasListeners = collider.Zone ? collider.Get<IZoneListener>() != null : collider.Get<ITouchListener>() != null;
        if (!hasListeners)
        {
            Remove(collider);
            return;
        }

        var sensor = collider.Sensor ??= new Sensor(collider);
        sensor.Listeners.Clear();
        var components = collider.Object.Components;
        for (var i = 0; i < components.Count; i++)
        {
            if (collider.Zone ? components[i] is IZoneListener : components[i] is ITouchListener)
                sensor.Listeners.Add(components[i]);
        }

        if (sensor.Slot >= 0)
            return;

        sensor.Slot = _live.Count;
        _live.Add(sensor);
    }

    public void Remove(Collider collider)
    {
        if (collider.Sensor is not { Slot: >= 0 } sensor)
            return;

        sensor.Inside.Clear();
        var last = _live[^1];
        _live[sensor.Slot] = last;
        last.Slot = sensor.Slot;
        _live.RemoveAt(_live.Count - 1);
        sensor.Slot = -1;
    }

    public void Update()
    {
        world.SyncColliders();
        _exits.Clear();
        _enters.Clear();
        for (var i = 0; i < _live.Count; i++)
            Update(_live[i]);
        for (var i = 0; i < _exits.Count; i++)
            Notify(_exits[i], enters: false);
        for (var i = 0; i < _enters.Count; i++)
            Notify(_enters[i], enters: true);
    }

    private void Update(Sensor sensor)
    {
        sensor.Current.Clear();
        if (sensor.HasListeners())
            FindContacts(sensor);
        else
            sensor.Inside.Clear();

        // Both lists are in the order in which the colliders were enabled.
        var before = sensor.Inside;
        var now = sensor.Current;
        var (b, n) = (0, 0);
        while (b < before.Count || n < now.Count)
        {
            if (n == now.Count || b < before.Count && before[b].Order < now[n].Order)
            {
                if (before[b].IsValid)
                    _exits.Add((sensor, sensor.Collider.Order, before[b]));
                b++;
            }
            else if (b == before.Count || now[n].Order < before[b].Order)
            {
                _enters.Add((sensor, sensor.Collider.Order, now[n++]));
            }
            else
            {
                (b, n) = (b + 1, n + 1);
            }
        }

        sensor.SwapLists();
    }

    private void FindContacts(Sensor sensor)
    {
        var own = sensor.Collider;
        var layers = world.Layers.Touching[own.Layer];
        if (!own.Zone)
            layers &= ~world.Layers.Blocking[own.Layer];
        ref readonly var volume = ref world.Volumes[own.Slot];
        var reach = volume.Reach;
        foreach (var slot in world.Grid.Find(volume.Centre - reach, volume.Centre + reach, layers))
        {
            var other = world.Colliders[slot]!;
            if (other.Object == own.Object || !volume.Overlaps(world.Volumes[slot]) || IsSameBody(own, other))
                continue;

            var at = sensor.Current.Count;
            while (at > 0 && sensor.Current[at - 1].Order > other.Order)
                at--;
            sensor.Current.Insert(at, new Contact(other, other.Order));
        }
    }

    private static bool IsSameBody(Collider own, Collider other) => other.Owner != null && other.Owner == own.Body;

    private static void Notify((Sensor Sensor, int Order, Contact Who) news, bool enters)
    {
        var own = news.Sensor.Collider;
        for (var i = 0; i < news.Sensor.Listeners.Count; i++)
        {
            var listener = news.Sensor.Listeners[i];
            if (own.Slot < 0 || own.Order != news.Order || !news.Who.IsValid || !listener.IsLive)
                continue;

            try
            {
                Notify(listener, own.Zone, news.Who.Other, enters);
            }
            catch (Exception error)
            {
                Log.Exception(error, listener);
            }
        }
    }

    private static void Notify(Component listener, bool zone, Collider other, bool enters)
    {
        if (zone && enters)
            ((IZoneListener)listener).OnZoneEnter(other);
        else if (zone)
            ((IZoneListener)listener).OnZoneExit(other);
        else if (enters)
            ((ITouchListener)listener).OnTouchEnter(other);
        else
            ((ITouchListener)listener).OnTouchExit(other);
    }
}
