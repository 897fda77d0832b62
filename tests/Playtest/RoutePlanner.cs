using System.Numerics;
using Embermoor.Battle.Actors.Enemies.Spawning;
using Embermoor.Battle.Logic.Enemies;
using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Playtest;

/// <summary>Leads to places that fit the hero's level: each area in its time, and now and then a boss.</summary>
internal sealed class RoutePlanner(PlayStats figures)
{
    public const int Bosses = 5;
    private const float Arrived = 5, GroupSize = 9;

    private static readonly int[] LevelsOfAreas = [1, 5, 9, 13, 14];

    private readonly Pathfinder _paths = new();
    private readonly List<EnemySpawnPoint> _places = [.. Scenes.FindAll<EnemySpawnPoint>()];
    private readonly Dictionary<EnemySpawnPoint, double> _visited = [];
    private EnemySpawnPoint? _goal;
    private Vector3[] _dangers = [];
    private int _patience;

    /// <summary>The way to go now, or zero.</summary>
    public Vector2 Next(Vector3 place)
    {
        if (_goal == null || Flat(_goal.Position - place).Length() < Arrived || _patience-- < 0)
            Choose(place);
        if (_goal == null)
            return default;
        if (_paths.Next(place, _goal.Position, _dangers) is { } step)
            return Vector2.Normalize(Flat(step - place) + new Vector2(1e-4f));
        _patience = 0;
        return default;
    }

    /// <summary>For weak ones nobody stops: the hero shoots while he walks.</summary>
    public bool IsWorthAFight(string enemy) => TooHard(enemy) > -2;

    private void Choose(Vector3 place)
    {
        foreach (var point in _places)
            if (_goal != null && Flat(point.Position - _goal.Position).Length() < GroupSize)
                _visited[point] = figures.Minutes;
        _goal = _places.Where(IsHome).MinBy(point => Flat(point.Position - place).Length() + Reluctance(point));
        _dangers = [.. _places.Where(point => TooHard(point) > Math.Max(0, TooHard(_goal!))).Select(point => point.Position)];
        _patience = 300;
    }

    /// <summary>In units that he would rather walk: to places that he has just emptied, that are too easy, or too hard.</summary>
    private float Reluctance(EnemySpawnPoint point)
    {
        var empty = point.RespawnTimeInSec - 60 * (figures.Minutes - _visited.GetValueOrDefault(point, double.NegativeInfinity));
        var tooHard = TooHard(point);
        return 3 * (float)Math.Max(0, empty) + (tooHard > 0 ? 80 * tooHard : -30 * tooHard);
    }

    /// <summary>How many areas beyond the one for his level.</summary>
    private int TooHard(EnemySpawnPoint point) => TooHard(point.EnemyId);
    private int TooHard(string enemy) => AreaOf(enemy) - Array.FindLastIndex(LevelsOfAreas, level => level <= figures.Level) - 1;

    /// <summary>A boss says when he is back.</summary>
    private static bool IsHome(EnemySpawnPoint point) =>
        !GameCore.Instance.EnemySpawnStateManager.TryGetRestOfTimeToSpawn(point.Name, point.RespawnTimeInSec, out _);

    /// <summary>Monsters of the outer areas carry its number: "wolf_3".</summary>
    public static int AreaOf(string enemy) => enemy == "boss" ? Bosses : enemy[^1] is >= '2' and <= '4' and var area ? area - '0' : 1;

    private static Vector2 Flat(Vector3 v) => new(v.X, v.Z);
}
