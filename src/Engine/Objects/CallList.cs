using System.Runtime.CompilerServices;

namespace Embermoor.Engine;

/// <summary>A component's places in the fixed, normal and late update lists, counted from 1; 0 when absent.</summary>
[InlineArray(3)]
internal struct CallSlots
{
    private int _first;
}

/// <summary>The live components with one kind of update callback, sorted by order, then by when they were enabled.</summary>
internal sealed class CallList(int kind)
{
    private sealed class Bucket(int order)
    {
        public readonly int Order = order;
        public readonly List<Component?> Members = [];
        public int Visited;
        public int Holes;
    }

    private readonly List<Bucket> _buckets = [];

    public void Add(Component component, int order)
    {
        var bucket = Find(order);
        bucket.Members.Add(component);
        component.CallSlots[kind] = bucket.Members.Count;
    }

    public void Remove(Component component, int order)
    {
        var slot = component.CallSlots[kind];
        if (slot == 0)
            return;

        var bucket = Find(order);
        bucket.Members[slot - 1] = null;
        bucket.Holes++;
        component.CallSlots[kind] = 0;
    }

    /// <summary>Components added during the pass are first called in the next one; removed ones are not called again.</summary>
    public void Run(Action<Component> call)
    {
        foreach (var next in _buckets)
        {
            Close(next);
            next.Visited = next.Members.Count;
        }
        // A call can bring a new order into the list, which moves the buckets behind it.
        Bucket bucket;
        for (var b = 0; b < _buckets.Count; b = _buckets.IndexOf(bucket) + 1)
        {
            bucket = _buckets[b];
            for (var i = 0; i < bucket.Visited; i++)
            {
                if (bucket.Members[i] is not { } component)
                    continue;

                try
                {
                    call(component);
                }
                catch (Exception error)
                {
                    Log.Exception(error, component);
                }
            }
        }
    }

    private void Close(Bucket bucket)
    {
        // It touches every member, so a few holes can wait.
        if (bucket.Holes <= bucket.Members.Count / 8)
            return;

        var to = 0;
        for (var from = 0; from < bucket.Members.Count; from++)
        {
            if (bucket.Members[from] is not { } component)
                continue;

            bucket.Members[to++] = component;
            component.CallSlots[kind] = to;
        }

        bucket.Members.RemoveRange(to, bucket.Members.Count - to);
        bucket.Holes = 0;
    }

    private Bucket Find(int order)
    {
        var i = 0;
        while (i < _buckets.Count && _buckets[i].Order < order)
            i++;
        if (i == _buckets.Count || _buckets[i].Order != order)
            _buckets.Insert(i, new Bucket(order));
        return _buckets[i];
    }
}
