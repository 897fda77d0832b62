using System.Numerics;
using Embermoor.Engine;

namespace Playtest;

/// <summary>Where one can walk, in cells of one unit, and the way from anywhere to a goal.</summary>
internal sealed class Paths
{
    private const int Width = 200, Depth = 240;
    private const float Room = 0.55f;
    private static readonly (int X, int Z)[] Steps = [(1, 0), (-1, 0), (0, 1), (0, -1), (1, 1), (1, -1), (-1, 1), (-1, -1)];

    private readonly bool?[] _free = new bool?[Width * Depth];
    private readonly int[] _from = new int[Width * Depth];
    private readonly Queue<int> _open = [];
    private readonly Collider[] _found = new Collider[1];
    private readonly LayerMask _walls = LayerMask.Of("Obstacle", "Frame", "Water");

    /// <summary>The point to walk to now. Null when no way leads there.</summary>
    public Vector3? Next(Vector3 place, Vector3 goal)
    {
        int start = Cell(place), end = Cell(goal);
        Array.Fill(_from, -1);
        _open.Clear();
        _open.Enqueue(end);
        _from[end] = end;
        // Backwards, so that the trail leads from the start.
        while (_from[start] < 0 && _open.TryDequeue(out var cell))
            foreach (var (x, z) in Steps)
                if (cell % Width + x is >= 0 and < Width && cell / Width + z is >= 0 and < Depth)
                {
                    var next = cell + x + z * Width;
                    if (_from[next] >= 0 || !(IsFree(next) || next == start) || (x != 0 && z != 0 && !(IsFree(cell + x) && IsFree(cell + z * Width))))
                        continue;
                    _from[next] = cell;
                    _open.Enqueue(next);
                }
        if (_from[start] < 0)
            return null;
        var far = start;
        for (var i = 0; i < 3 && far != end; i++)
            far = _from[far];
        return far == end ? goal : Place(far);
    }

    private bool IsFree(int cell) => _free[cell] ??= Physics.Overlap(Place(cell) with { Y = 0.6f }, Room, _found, _walls) == 0;

    private static int Cell(Vector3 place) =>
        Math.Clamp((int)MathF.Round(place.X) + Width / 2, 0, Width - 1) + Math.Clamp((int)MathF.Round(place.Z) + 40, 0, Depth - 1) * Width;

    private static Vector3 Place(int cell) => new(cell % Width - Width / 2, 0, cell / Width - 40);
}
