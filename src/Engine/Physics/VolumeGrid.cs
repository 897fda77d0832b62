using System.Numerics;

namespace Embermoor.Engine;

/// <summary>
/// Which volumes lie near a place: hashed cells on the ground, so that only what is near costs anything and the world has
/// no border.
/// </summary>
internal sealed class VolumeGrid
{
    private const float CellSize = 4;

    // A volume or a question over more cells than this is cheaper to compare with everything.
    private const int MostCells = 1024;

    private struct Item
    {
        public Vector2 Min, Max;
        public int First, Last;
        public int Layer;
        public bool IsWide;
    }

    private struct Link
    {
        public int Cell, Next, Layer, Item;
    }

    private Item[] _items = new Item[256];
    private Link[] _links = new Link[512];
    private int[] _heads = new int[1024];
    private int _freeLink = -1, _usedLinks, _linkCount, _shift = 22, _itemsEnd;
    private readonly List<int> _wide = [];

    public VolumeGrid() => Array.Fill(_heads, -1);

    /// <summary>The items of the last question.</summary>
    public int[] Found { get; private set; } = new int[256];

    /// <summary>Holds everything that is or was in the grid.</summary>
    public Vector2 Min { get; private set; }
    public Vector2 Max { get; private set; }

    public void Add(int item, int layer, Vector2 min, Vector2 max)
    {
        if (item >= _items.Length)
            Array.Resize(ref _items, Math.Max(item + 1, _items.Length * 2));
        _itemsEnd = Math.Max(_itemsEnd, item + 1);
        (Min, Max) = (Vector2.Min(Min, min), Vector2.Max(Max, max));
        ref var it = ref _items[item];
        (it.Min, it.Max, it.First, it.Last, it.Layer) = (min, max, Cell(min), Cell(max), layer);
        it.IsWide = Count(it.First, it.Last) > MostCells;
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
        if (Cell(min) == it.First && Cell(max) == it.Last)
        {
            (it.Min, it.Max) = (min, max);
            return;
        }
        var layer = it.Layer;
        Remove(item);
        Add(item, layer, min, max);
    }

    /// <summary>Fills <see cref="Found"/> with everything on some layers whose outline meets a rectangle, each once.</summary>
    public int Find(Vector2 min, Vector2 max, int layers)
    {
        var (lowX, lowZ, highX, highZ) = (Index(min.X), Index(min.Y), Index(max.X), Index(max.Y));
        if ((highX - lowX + 1L) * (highZ - lowZ + 1L) > MostCells)
            return FindInAll(min, max, layers);
        var count = 0;
        for (var z = lowZ; z <= highZ; z++)
            for (var x = lowX; x <= highX; x++)
            {
                var cell = Pack(x, z);
                for (var link = _heads[Bucket(cell)]; link >= 0; link = _links[link].Next)
                {
                    ref readonly var l = ref _links[link];
                    if (l.Cell != cell || (l.Layer & layers) == 0)
                        continue;
                    ref readonly var it = ref _items[l.Item];
                    if (!Meet(it, min, max))
                        continue;
                    // What lies in several cells counts in the first one that it shares with the rectangle.
                    if (it.First != it.Last && Cell(Vector2.Max(it.Min, min)) != cell)
                        continue;
                    Report(l.Item, ref count);
                }
            }
        foreach (var item in _wide)
            if ((_items[item].Layer & layers) != 0 && Meet(_items[item], min, max))
                Report(item, ref count);
        return count;
    }

    private int FindInAll(Vector2 min, Vector2 max, int layers)
    {
        var count = 0;
        for (var i = 0; i < _itemsEnd; i++)
            if ((_items[i].Layer & layers) != 0 && Meet(_items[i], min, max))
                Report(i, ref count);
        return count;
    }

    private void Report(int item, ref int count)
    {
        if (count == Found.Length)
        {
            var more = new int[count * 2];
            Found.CopyTo(more, 0);
            Found = more;
        }
        Found[count++] = item;
    }

    private static bool Meet(in Item it, Vector2 min, Vector2 max) =>
        it.Min.X <= max.X && it.Max.X >= min.X && it.Min.Y <= max.Y && it.Max.Y >= min.Y;

    private void Enter(int item, in Item it)
    {
        for (var z = UnpackZ(it.First); z <= UnpackZ(it.Last); z++)
            for (var x = UnpackX(it.First); x <= UnpackX(it.Last); x++)
                Put(item, it.Layer, Pack(x, z));
    }

    private void Put(int item, int layer, int cell)
    {
        if (_linkCount == _heads.Length / 2)
            Rehash();
        var link = _freeLink;
        if (link >= 0)
            _freeLink = _links[link].Next;
        else
        {
            if (_usedLinks == _links.Length)
                Array.Resize(ref _links, _links.Length * 2);
            link = _usedLinks++;
        }
        ref var head = ref _heads[Bucket(cell)];
        _links[link] = new Link { Cell = cell, Item = item, Layer = layer, Next = head };
        head = link;
        _linkCount++;
    }

    private void Leave(int item, in Item it)
    {
        for (var z = UnpackZ(it.First); z <= UnpackZ(it.Last); z++)
            for (var x = UnpackX(it.First); x <= UnpackX(it.Last); x++)
                Take(item, Pack(x, z));
    }

    private void Take(int item, int cell)
    {
        ref var from = ref _heads[Bucket(cell)];
        while (_links[from].Item != item || _links[from].Cell != cell)
            from = ref _links[from].Next;
        var link = from;
        from = _links[link].Next;
        _links[link] = new Link { Next = _freeLink, Item = -1 };
        _freeLink = link;
        _linkCount--;
    }

    private void Rehash()
    {
        _heads = new int[_heads.Length * 2];
        _shift--;
        Array.Fill(_heads, -1);
        for (var link = 0; link < _usedLinks; link++)
        {
            if (_links[link].Item < 0)
                continue;
            ref var head = ref _heads[Bucket(_links[link].Cell)];
            _links[link].Next = head;
            head = link;
        }
    }

    private int Bucket(int cell) => (int)((uint)cell * 0x9E3779B1u >> _shift);

    private static int Index(float v) => (int)MathF.Floor(Math.Clamp(v * (1 / CellSize), short.MinValue, short.MaxValue));
    private static int Cell(Vector2 v) => Pack(Index(v.X), Index(v.Y));
    private static int Pack(int x, int z) => x << 16 | z & 0xffff;
    private static int UnpackX(int cell) => cell >> 16;
    private static int UnpackZ(int cell) => (short)cell;
    private static long Count(int first, int last) => (UnpackX(last) - UnpackX(first) + 1L) * (UnpackZ(last) - UnpackZ(first) + 1);
}
