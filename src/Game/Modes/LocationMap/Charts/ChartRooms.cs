using System.Numerics;
using Embermoor.Engine;

namespace Embermoor.Modes.LocationMap.Charts;

/// <param name="Forward">The direction in which one walks through it.</param>
public readonly record struct ChartGate(string Name, Vector2 Place, Vector2 Forward);

/// <summary>The walkable ground of a chapter, divided at its gates into numbered rooms. Tells which of them the hero can reach.</summary>
public sealed class ChartRooms
{
    public const int None = 0;

    private const int Unnumbered = -1;

    /// <summary>Half the width that a gate and the walls beside it block.</summary>
    private const float GateReach = 6.4f;
    private const float GateDepth = 0.8f, SearchReach = 5;

    private readonly ChartGrid _grid;
    private readonly int[] _rooms;
    private readonly List<(string Gate, int Front, int Back)> _links;

    public ChartRooms(ChartGrid grid, IReadOnlyList<GroundPatch> clearings, IReadOnlyList<ChartGate> gates)
    {
        (_grid, _rooms) = (grid, new int[grid.Count]);
        foreach (var clearing in clearings)
            Open(clearing);
        foreach (var gate in gates)
            Block(gate);

        for (var cell = 0; cell < _rooms.Length; cell++)
        {
            if (_rooms[cell] == Unnumbered)
                Flood(cell, ++Count);
        }

        _links = [.. gates.Select(gate => (gate.Name, Near(gate.Place - gate.Forward * 2), Near(gate.Place + gate.Forward * 2)))];
    }

    public int Count { get; }

    public int this[int cell] => _rooms[cell];

    /// <summary>The number of the room at a position, or of the nearest room close by.</summary>
    public int Near(Vector2 place)
    {
        if (_rooms[_grid.CellAt(place)] is not None and var room)
            return room;

        return _grid.CellsWithin(place - new Vector2(SearchReach), place + new Vector2(SearchReach))
            .Where(cell => _rooms[cell] != None)
            .OrderBy(cell => Vector2.DistanceSquared(_grid.CentreOf(cell), place))
            .Select(cell => _rooms[cell])
            .FirstOrDefault();
    }

    /// <summary>The hub's room, which is at the origin, and all that open gates join to it.</summary>
    public HashSet<int> Reachable(Func<string, bool> isGateOpen)
    {
        HashSet<int> reached = [Near(Vector2.Zero)];
        var ways = _links.FindAll(link => isGateOpen(link.Gate));
        while (ways.FindIndex(way => reached.Contains(way.Front) != reached.Contains(way.Back)) is >= 0 and var next)
            reached.UnionWith([ways[next].Front, ways[next].Back]);

        return reached;
    }

    private void Open(GroundPatch clearing)
    {
        var (low, high) = ChartGrid.Bounds(clearing);
        foreach (var cell in _grid.CellsWithin(low, high))
        {
            if (_rooms[cell] == None && clearing.Inside(_grid.CentreOf(cell)) > 0.2f)
                _rooms[cell] = Unnumbered;
        }
    }

    private void Block(ChartGate gate)
    {
        foreach (var cell in _grid.CellsWithin(gate.Place - new Vector2(GateReach), gate.Place + new Vector2(GateReach)))
        {
            var away = _grid.CentreOf(cell) - gate.Place;
            if (MathF.Abs(Vector2.Dot(away, gate.Forward)) < GateDepth && away.Length() < GateReach)
                _rooms[cell] = None;
        }
    }

    /// <summary>
    /// Gives all connected cells the number of a room. No clearing touches the edge of the grid, so every walkable cell has four
    /// neighbours.
    /// </summary>
    private void Flood(int start, int room)
    {
        Stack<int> waiting = new([start]);
        while (waiting.TryPop(out var cell))
        {
            if (_rooms[cell] != Unnumbered)
                continue;

            _rooms[cell] = room;
            foreach (var step in (ReadOnlySpan<int>)[1, -1, _grid.Columns, -_grid.Columns])
                waiting.Push(cell + step);
        }
    }
}
