using System.Numerics;
using Embermoor.Battle.World;
using Embermoor.Engine;
using Embermoor.Modes.Gates;
using Layers = Embermoor.Core.Layers;

namespace Playtest.Routes;

/// <summary>A flow field over a grid of one-unit cells: the path from anywhere to one goal.</summary>
/// <param name="origin">The root of the chapter or the dungeon.</param>
/// <param name="avoidRadius">Cells to keep between the path and an avoided position.</param>
internal sealed class Pathfinder(Vector3 origin, int avoidRadius = 9)
{
    private const int Width = 300, Depth = 340, DepthSouth = 120;
    private const float Clearance = 0.55f, StallDistance = 1.6f;
    private const int StallsBeforeSidestep = 12, StepsAside = 4;

    /// <summary>Cells to look ahead, which smooths the path.</summary>
    private const int LookAheadCells = 4, PortalRadius = 2;
    private static readonly (int X, int Z)[] Steps = [(1, 0), (-1, 0), (0, 1), (0, -1), (1, 1), (1, -1), (-1, 1), (-1, -1)];

    private readonly bool?[] _free = new bool?[Width * Depth];
    private readonly bool[] _avoided = new bool[Width * Depth];

    /// <summary>For each cell, the next one on the path to the goal.</summary>
    private readonly int[] _next = new int[Width * Depth];
    private readonly Queue<int> _open = [];
    private readonly Collider[] _found = new Collider[4];
    private readonly List<Vector3> _portals = [.. Scenes.FindAll<ChapterTeleport>().Select(portal => portal.Transform.Position)];
    private readonly Random _random = new(1);
    private LayerMask _walls;
    private int? _goal;
    private Vector3 _anchor;
    private Vector2 _sidestep;
    private int _stalls, _sidestepsLeft;

    /// <summary>The free cell nearest to the goal, which may be a flyer above an obstacle.</summary>
    private int _end;

    /// <summary>With Dry Boots he takes the crossings, and may be chased onto one.</summary>
    private static LayerMask WallsOfHero =>
        BattleController.Instance.PlayerController.MovingCollider.Layer is var layer
        && (layer == Layers.PlayerWaterWalkingLayer || layer == Layers.PlayerWallAndWaterWalkingLayer)
            ? LayerMask.Of("Obstacle", "Frame")
            : LayerMask.Of("Obstacle", "Frame", "Water");

    /// <summary>When a gate may have been unlocked.</summary>
    public void ForgetWalls()
    {
        Array.Clear(_free);
        _goal = null;
    }

    /// <summary>The direction to walk in. Null when the goal is unreachable.</summary>
    /// <param name="avoided">Positions to keep well away from.</param>
    public Vector2? Direction(Vector3 position, Vector3 goal, IReadOnlyList<Vector3> avoided) =>
        NextWaypoint(position, goal, avoided) - position is { } step
            ? SidestepIfStalled(position, Vector2.Normalize(new Vector2(step.X, step.Z) + new Vector2(1e-4f)))
            : null;

    /// <summary>Keys know only eight directions, so the hero can press against a pier, or go to and fro at a lantern.</summary>
    private Vector2 SidestepIfStalled(Vector3 position, Vector2 direction)
    {
        if (Vector3.Distance(position, _anchor) > StallDistance)
            (_anchor, _stalls) = (position, 0);
        if (++_stalls == StallsBeforeSidestep)
        {
            var (sin, cos) = MathF.SinCos(_random.NextSingle() * MathF.Tau);
            (_sidestep, _sidestepsLeft, _stalls) = (new Vector2(sin, cos), StepsAside, 0);
        }

        return _sidestepsLeft-- > 0 ? _sidestep : direction;
    }

    private Vector3? NextWaypoint(Vector3 position, Vector3 goal, IReadOnlyList<Vector3> avoided)
    {
        if (_walls.Bits != WallsOfHero.Bits)
        {
            _walls = WallsOfHero;
            ForgetWalls();
        }

        if (Cell(goal) != _goal)
            BuildFlowField(goal, avoided);
        var start = NearestKnown(position);
        if (start < 0)
        {
            // From inside an avoided area, any path will do.
            BuildFlowField(goal, []);
            start = NearestKnown(position);
        }

        if (start < 0)
            return null;

        start = _next[start];
        for (var i = 1; i < LookAheadCells && start != _end && IsStraight(position, PositionOf(_next[start])); i++)
            start = _next[start];
        return start == _end ? goal : PositionOf(start);
    }

    /// <summary>The nearest cell that has a path; the cell in a narrow corner may have none.</summary>
    private int NearestKnown(Vector3 position) => Nearest(position, cell => _next[cell] >= 0) ?? -1;

    private int? Nearest(Vector3 position, Func<int, bool> fits)
    {
        for (var ring = 0; ring <= 3; ring++)
        {
            for (var x = -ring; x <= ring; x++)
            {
                for (var z = -ring; z <= ring; z++)
                {
                    if (Cell(position + new Vector3(x, 0, z)) is var cell && fits(cell))
                        return cell;
                }
            }
        }

        return null;
    }

    private bool IsStraight(Vector3 position, Vector3 goal) =>
        !Physics.SphereCast(position with { Y = 0.6f }, Clearance, Rotations.SafeNormalize((goal - position) with { Y = 0 }),
            Vector3.Distance(position, goal), out _, _walls);

    /// <summary>A breadth-first search from the goal over all reachable cells.</summary>
    private void BuildFlowField(Vector3 goal, IReadOnlyList<Vector3> avoided)
    {
        _goal = Cell(goal);
        Array.Clear(_avoided);
        foreach (var position in avoided)
            Avoid(position, avoidRadius);
        foreach (var portal in _portals.Where(portal => portal != goal))
            Avoid(portal, PortalRadius);
        Array.Fill(_next, -1);
        _end = Nearest(goal, IsFree) ?? Cell(goal);
        _open.Enqueue(_end);
        _next[_end] = _end;
        while (_open.TryDequeue(out var cell))
        {
            foreach (var (x, z) in Steps)
            {
                if (cell % Width + x is >= 0 and < Width && cell / Width + z is >= 0 and < Depth)
                {
                    var next = cell + x + z * Width;
                    if (_next[next] >= 0 || _avoided[next] || !IsFree(next) || !IsFree(cell + x) || !IsFree(cell + z * Width))
                        continue;

                    _next[next] = cell;
                    _open.Enqueue(next);
                }
            }
        }
    }

    private void Avoid(Vector3 position, int radius)
    {
        for (var x = -radius; x <= radius; x++)
        {
            for (var z = -radius; z <= radius; z++)
                _avoided[Cell(position + new Vector3(x, 0, z))] = true;
        }
    }

    /// <summary>A gate of the hero's level opens when he gets there, and a dungeon's soon after its master has fallen.</summary>
    private bool IsFree(int cell) =>
        _free[cell] ??= _found.Take(Physics.Overlap(PositionOf(cell) with { Y = 0.6f }, Clearance, _found, _walls))
        .All(wall => wall.GetInParents<Gate>()?.IsGateOpenedByLevel() == true);

    private int Cell(Vector3 position) =>
        Math.Clamp((int)MathF.Round(position.X - origin.X) + Width / 2, 0, Width - 1)
        + Math.Clamp((int)MathF.Round(position.Z - origin.Z) + DepthSouth, 0, Depth - 1) * Width;

    private Vector3 PositionOf(int cell) => origin + new Vector3(cell % Width - Width / 2, 0, cell / Width - DepthSouth);
}
