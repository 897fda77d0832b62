using System.Numerics;
using Embermoor.Engine;

namespace Playtest;

/// <summary>Where one can walk, in cells of one unit, and the way from anywhere to a goal.</summary>
internal sealed class Pathfinder
{
    private const int Width = 200, Depth = 240;
    private const float Room = 0.55f;

    /// <summary>Cells to look ahead, so that the way has few corners.</summary>
    private const int Ahead = 4, Berth = 9;
    private static readonly (int X, int Z)[] Steps = [(1, 0), (-1, 0), (0, 1), (0, -1), (1, 1), (1, -1), (-1, 1), (-1, -1)];

    private readonly bool?[] _free = new bool?[Width * Depth];
    private readonly bool[] _avoided = new bool[Width * Depth];

    /// <summary>From each cell the next one on the way to the goal.</summary>
    private readonly int[] _next = new int[Width * Depth];
    private readonly Queue<int> _open = [];
    private readonly Collider[] _found = new Collider[1];
    private readonly LayerMask _walls = LayerMask.Of("Obstacle", "Frame", "Water");
    private Vector3? _goal;

    /// <summary>The point to walk to now. Null when no way leads there.</summary>
    /// <param name="avoided">Places that he gives a wide berth to.</param>
    public Vector3? Next(Vector3 place, Vector3 goal, IReadOnlyList<Vector3> avoided)
    {
        if (goal != _goal)
            Explore(goal, avoided);
        var start = NearestKnown(place);
        if (start < 0)
        {
            // Out of the midst of what he avoids, any way is a good one.
            Explore(goal, []);
            start = NearestKnown(place);
        }
        if (start < 0)
            return null;
        var end = Cell(goal);
        start = _next[start];
        for (var i = 1; i < Ahead && start != end && IsStraight(place, Place(_next[start])); i++)
            start = _next[start];
        return start == end ? goal : Place(start);
    }

    /// <summary>The cell from which a way leads on; a corner may be too narrow for one.</summary>
    private int NearestKnown(Vector3 place)
    {
        for (var ring = 0; ring <= 2; ring++)
            for (var x = -ring; x <= ring; x++)
                for (var z = -ring; z <= ring; z++)
                    if (Cell(place + new Vector3(x, 0, z)) is var cell && _next[cell] >= 0)
                        return cell;
        return -1;
    }

    private bool IsStraight(Vector3 place, Vector3 goal) =>
        !Physics.SphereCast(place with { Y = 0.6f }, Room, Rotations.SafeNormalize((goal - place) with { Y = 0 }), Vector3.Distance(place, goal), out _, _walls);

    /// <summary>Spreads from the goal over all that can be reached.</summary>
    private void Explore(Vector3 goal, IReadOnlyList<Vector3> avoided)
    {
        _goal = goal;
        Array.Clear(_avoided);
        foreach (var place in avoided)
            for (var x = -Berth; x <= Berth; x++)
                for (var z = -Berth; z <= Berth; z++)
                    _avoided[Cell(place + new Vector3(x, 0, z))] = true;
        Array.Fill(_next, -1);
        _open.Enqueue(Cell(goal));
        _next[Cell(goal)] = Cell(goal);
        while (_open.TryDequeue(out var cell))
            foreach (var (x, z) in Steps)
                if (cell % Width + x is >= 0 and < Width && cell / Width + z is >= 0 and < Depth)
                {
                    var next = cell + x + z * Width;
                    if (_next[next] >= 0 || _avoided[next] || !IsFree(next) || (x != 0 && z != 0 && !(IsFree(cell + x) && IsFree(cell + z * Width))))
                        continue;
                    _next[next] = cell;
                    _open.Enqueue(next);
                }
    }

    private bool IsFree(int cell) => _free[cell] ??= Physics.Overlap(Place(cell) with { Y = 0.6f }, Room, _found, _walls) == 0;

    private static int Cell(Vector3 place) =>
        Math.Clamp((int)MathF.Round(place.X) + Width / 2, 0, Width - 1) + Math.Clamp((int)MathF.Round(place.Z) + 40, 0, Depth - 1) * Width;

    private static Vector3 Place(int cell) => new(cell % Width - Width / 2, 0, cell / Width - 40);
}
