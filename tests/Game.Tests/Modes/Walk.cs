using System.Numerics;
using Embermoor.Engine;

namespace Game.Tests.Modes;

/// <summary>Everywhere that somebody as wide as the hero can walk to from a place, among all that stands in the way now.</summary>
public sealed class Walk
{
    private const float Step = 0.5f, Feet = 0.45f, WorldsEnd = 260;

    /// <summary>Who crosses walls is a little thinner here, so that no gap is missed into which the hero just fits.</summary>
    private const float ThinFeet = 0.15f;
    private static readonly Collider[] Found = new Collider[1];

    private readonly Dictionary<(int X, int Z), int> _steps = [];

    /// <param name="crossesWalls">He has the abilities to walk through walls and over water.</param>
    /// <param name="avoids">Places that he keeps out of.</param>
    public Walk(Vector3 start, bool crossesWalls = false, Func<Vector3, bool>? avoids = null)
    {
        var (walls, feet) = crossesWalls ? (LayerMask.Of("Frame"), ThinFeet) : (Walls, Feet);
        var edge = new Queue<(int X, int Z)>([CellOf(start)]);
        _steps[edge.Peek()] = 0;
        while (edge.TryDequeue(out var from))
        {
            Assert.True(Vector3.Distance(PositionOf(from), start) < WorldsEnd, $"One can walk off the map, towards {PositionOf(from)}");
            foreach (var to in ((int, int)[])[(from.X + 1, from.Z), (from.X - 1, from.Z), (from.X, from.Z + 1), (from.X, from.Z - 1)])
            {
                if (_steps.ContainsKey(to) || avoids?.Invoke(PositionOf(to)) == true || IsBlocked(PositionOf(to), feet, walls))
                    continue;

                _steps[to] = _steps[from] + 1;
                edge.Enqueue(to);
            }
        }
    }

    private static LayerMask Walls => LayerMask.Of("Obstacle", "Frame", "Water");

    public static bool IsBlocked(Vector3 place, float radius) => IsBlocked(place, radius, Walls);
    public static bool IsBlocked(Vector3 place, float radius, params string[] layers) => IsBlocked(place, radius, LayerMask.Of(layers));

    public bool Reaches(Vector3 place, float within = 0) => StepsTo(place, within) < int.MaxValue;

    public int StepsTo(Vector3 place, float within = 0)
    {
        var (cell, reach, least) = (CellOf(place), (int)(within / Step), int.MaxValue);
        for (var x = -reach; x <= reach; x++)
        {
            for (var z = -reach; z <= reach; z++)
                least = Math.Min(least, _steps.GetValueOrDefault((cell.X + x, cell.Z + z), int.MaxValue));
        }

        return least;
    }

    private static bool IsBlocked(Vector3 place, float radius, LayerMask walls) =>
        Physics.Overlap(place with { Y = radius }, radius, Found, walls) > 0;

    private static (int X, int Z) CellOf(Vector3 place) => ((int)MathF.Round(place.X / Step), (int)MathF.Round(place.Z / Step));
    private static Vector3 PositionOf((int X, int Z) cell) => new(cell.X * Step, 0, cell.Z * Step);
}
