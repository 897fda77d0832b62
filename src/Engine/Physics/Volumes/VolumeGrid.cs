using System.Numerics;
using System.Runtime.Intrinsics;

namespace Embermoor.Engine;

/// <summary>
/// The broad phase: a spatial hash on the ground plane, so that only nearby volumes cost anything and the world is unbounded.
/// </summary>
internal sealed class VolumeGrid
{
    private const float CellSize = 2;

    // Endless rays end here. Whatever lies beyond the last cell shares that one.
    private const float Border = 131_072;

    // A volume or a query that covers more cells than this is cheaper to test against everything.
    private const int MaxCells = 1024;

    private struct Item
    {
        public Vector4 Outline;
        public Vector128<int> Cells;
        public int Layer;
        public bool IsWide;
    }

    private struct Link
    {
        public int Cell, Next, Layer, Item;

        /// <summary>Whether this is the item's first column of cells (1) and its first row (2).</summary>
        public int Edge;
    }

    private Item[] _items = new Item[256];
    private Link[] _links = new Link[512];
    private int[] _heads = new int[4096];

    // The layers in each bucket, so that a shot that looks for the hero skips a crowd of enemies.
    private int[] _bucketLayers = new int[4096];
    private int _freeLink = -1, _usedLinks, _linkCount, _shift = 20, _itemsEnd;
    private readonly List<int> _wide = [];
    private int[] _found = new int[256];

    public VolumeGrid() => Array.Fill(_heads, -1);

    /// <summary>Bounds everything that is or was in the grid.</summary>
    public Vector2 Min { get; private set; }
    public Vector2 Max { get; private set; }

    public void Add(int item, int layer, Vector2 min, Vector2 max)
    {
        if (item >= _items.Length)
            Array.Resize(ref _items, Math.Max(item + 1, _items.Length * 2));
        _itemsEnd = Math.Max(_itemsEnd, item + 1);
        Min = Vector2.Max(new Vector2(-Border), Vector2.Min(Min, min));
        Max = Vector2.Min(new Vector2(Border), Vector2.Max(Max, max));
        ref var it = ref _items[item];
        (it.Outline, it.Cells, it.Layer) = (Outline(min, max), Cells(min, max), layer);
        it.IsWide = Count(it.Cells) > MaxCells;
        if (it.IsWide)
            _wide.Add(item);
        else
            Enter(item, it);
    }

    public void Remove(int item)
    {
        ref var it = ref _items[item];
        if (it.IsWide)
            _wide.Remove(item);
        else
            Leave(item, it);
        it.Layer = 0;
    }

    /// <summary>Cheap as long as the volume stays in its cells.</summary>
    public void Move(int item, Vector2 min, Vector2 max)
    {
        ref var it = ref _items[item];
        if (Cells(min, max) == it.Cells)
        {
            it.Outline = Outline(min, max);
            return;
        }

        var layer = it.Layer;
        Remove(item);
        Add(item, layer, min, max);
    }

    /// <summary>Everything on the given layers whose bounds overlap a rectangle, each once. Valid until the next query.</summary>
    public Span<int> Find(Vector2 min, Vector2 max, int layers)
    {
        var cells = Cells(min, max);
        if (Count(cells) > MaxCells)
            return FindInAll(min, max, layers);

        var (heads, links, items, shift) = (_heads, _links, _items, _shift);
        var (lowX, lowZ, highX, highZ) = (cells[0], cells[1], cells[2], cells[3]);
        var asked = PackQuery(min, max);
        var count = 0;
        for (var z = lowZ; z <= highZ; z++)
        {
            for (var x = lowX; x <= highX; x++)
            {
                var cell = Pack(x, z);
                var bucket = Bucket(cell, shift);
                if ((_bucketLayers[bucket] & layers) == 0)
                    continue;

                var edge = (x == lowX ? 1 : 0) | (z == lowZ ? 2 : 0);
                for (var at = heads[bucket]; at >= 0;)
                {
                    ref readonly var link = ref links[at];
                    at = link.Next;
                    if (count == _found.Length)
                        Array.Resize(ref _found, count * 2);
                    // Written first and counted afterwards, to avoid an unpredictable branch. An item in several cells counts in the first
                    // one that it shares with the rectangle.
                    _found[count] = link.Item;
                    count += (link.Cell == cell) & ((link.Layer & layers) != 0) & ((link.Edge | edge) == 3)
                        & Vector4.LessThanOrEqualAll(items[link.Item].Outline, asked) ? 1 : 0;
                }
            }
        }

        foreach (var item in _wide)
            Test(item, asked, layers, ref count);
        return _found.AsSpan(0, count);
    }

    private Span<int> FindInAll(Vector2 min, Vector2 max, int layers)
    {
        var asked = PackQuery(min, max);
        var count = 0;
        for (var i = 0; i < _itemsEnd; i++)
            Test(i, asked, layers, ref count);
        return _found.AsSpan(0, count);
    }

    private void Test(int item, Vector4 asked, int layers, ref int count)
    {
        if ((_items[item].Layer & layers) == 0 || !Vector4.LessThanOrEqualAll(_items[item].Outline, asked))
            return;

        if (count == _found.Length)
            Array.Resize(ref _found, count * 2);
        _found[count++] = item;
    }

    // Two rectangles overlap when each begins before the other ends: a single comparison in this form.
    private static Vector4 Outline(Vector2 min, Vector2 max) => new(min, -max.X, -max.Y);
    private static Vector4 PackQuery(Vector2 min, Vector2 max) => new(max, -min.X, -min.Y);

    private void Enter(int item, in Item it)
    {
        for (var z = it.Cells[1]; z <= it.Cells[3]; z++)
        {
            for (var x = it.Cells[0]; x <= it.Cells[2]; x++)
            {
                Put(new Link
                {
                    Cell = Pack(x, z),
                    Layer = it.Layer,
                    Item = item,
                    Edge = (x == it.Cells[0] ? 1 : 0) | (z == it.Cells[1] ? 2 : 0),
                });
            }
        }
    }

    private void Put(Link link)
    {
        if (_linkCount == _heads.Length / 4)
            Rehash();
        var at = _freeLink;
        if (at >= 0)
        {
            _freeLink = _links[at].Next;
        }
        else
        {
            if (_usedLinks == _links.Length)
                Array.Resize(ref _links, _links.Length * 2);
            at = _usedLinks++;
        }

        _links[at] = link;
        AddToBucket(at);
        _linkCount++;
    }

    private void AddToBucket(int link)
    {
        var bucket = Bucket(_links[link].Cell, _shift);
        (_links[link].Next, _heads[bucket]) = (_heads[bucket], link);
        _bucketLayers[bucket] |= _links[link].Layer;
    }

    private void Leave(int item, in Item it)
    {
        for (var z = it.Cells[1]; z <= it.Cells[3]; z++)
        {
            for (var x = it.Cells[0]; x <= it.Cells[2]; x++)
                Take(item, Pack(x, z));
        }
    }

    private void Take(int item, int cell)
    {
        var bucket = Bucket(cell, _shift);
        ref var from = ref _heads[bucket];
        while (_links[from].Item != item || _links[from].Cell != cell)
            from = ref _links[from].Next;
        var link = from;
        from = _links[link].Next;
        _links[link] = new Link { Next = _freeLink, Item = -1 };
        _freeLink = link;
        _linkCount--;
        _bucketLayers[bucket] = 0;
        for (var at = _heads[bucket]; at >= 0; at = _links[at].Next)
            _bucketLayers[bucket] |= _links[at].Layer;
    }

    private void Rehash()
    {
        _heads = new int[_heads.Length * 2];
        _bucketLayers = new int[_heads.Length];
        _shift--;
        Array.Fill(_heads, -1);
        for (var link = 0; link < _usedLinks; link++)
        {
            if (_links[link].Item >= 0)
                AddToBucket(link);
        }
    }

    private static int Bucket(int cell, int shift) => (int)((uint)cell * 0x9E3779B1u >> shift);

    /// <summary>The first and last column and row of cells: x, z, x, z.</summary>
    private static Vector128<int> Cells(Vector2 min, Vector2 max)
    {
        var places = Vector4.ClampNative(
            new Vector4(min, max.X, max.Y) / CellSize, new Vector4(short.MinValue), new Vector4(short.MaxValue));
        return Vector128.ConvertToInt32Native(Vector128.Floor(places.AsVector128()));
    }

    private static long Count(Vector128<int> cells) => (cells[2] - cells[0] + 1L) * (cells[3] - cells[1] + 1L);
    private static int Pack(int x, int z) => x << 16 | z & 0xffff;
}
