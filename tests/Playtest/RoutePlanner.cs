using System.Numerics;
using Embermoor.Battle.Actors.Enemies.Spawning;
using Embermoor.Battle.Logic.Enemies;
using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Playtest;

/// <summary>Picks destinations that fit the hero's level: each area in turn, and now and then a boss.</summary>
internal sealed class RoutePlanner(PlayStats stats)
{
    public const int Bosses = 5;
    private const float ArrivalDistance = 5, GroupSize = 9;

    private static readonly int[] LevelsOfAreas = [1, 5, 9, 13, 14];

    private readonly Pathfinder _paths = new();
    private readonly List<EnemySpawnPoint> _spawnPoints = [.. Scenes.FindAll<EnemySpawnPoint>()];
    private readonly Dictionary<EnemySpawnPoint, double> _visited = [];
    private EnemySpawnPoint? _goal;
    private Vector3[] _dangers = [];
    private int _patience, _level;

    /// <summary>The direction to walk in, or zero.</summary>
    public Vector2 Next(Vector3 position)
    {
        if (_level != stats.Level)
            _paths.ForgetWalls();
        _level = stats.Level;
        if (_goal == null || Flat(_goal.Position - position).Length() < ArrivalDistance || _patience-- < 0)
            Choose(position);
        if (_goal == null)
            return default;
        if (_paths.Next(position, _goal.Position, _dangers) is { } step)
            return Vector2.Normalize(Flat(step - position) + new Vector2(1e-4f));
        _patience = 0;
        return default;
    }

    /// <summary>The bot doesn't stop for weak enemies: the hero shoots while he walks.</summary>
    public bool IsWorthAFight(string enemy) => TooHard(enemy) > -2;

    private void Choose(Vector3 position)
    {
        foreach (var point in _spawnPoints)
            if (_goal != null && Flat(point.Position - _goal.Position).Length() < GroupSize)
                _visited[point] = stats.Minutes;
        _goal = _spawnPoints.Where(HasSpawned).MinBy(point => Flat(point.Position - position).Length() + Penalty(point));
        _dangers = [.. _spawnPoints.Where(point => TooHard(point) > Math.Max(0, TooHard(_goal!))).Select(point => point.Position)];
        _patience = 300;
    }

    /// <summary>A penalty, in units of distance, for spawn points that were just cleared, are too easy, or are too hard.</summary>
    private float Penalty(EnemySpawnPoint point)
    {
        var empty = point.RespawnTimeInSec - 60 * (stats.Minutes - _visited.GetValueOrDefault(point, double.NegativeInfinity));
        var tooHard = TooHard(point);
        return 3 * (float)Math.Max(0, empty) + (tooHard > 0 ? 80 * tooHard : -30 * tooHard);
    }

    /// <summary>By how many areas it is beyond the one for the hero's level.</summary>
    private int TooHard(EnemySpawnPoint point) => TooHard(point.EnemyId);
    private int TooHard(string enemy) => AreaOf(enemy) - Array.FindLastIndex(LevelsOfAreas, level => level <= stats.Level) - 1;

    /// <summary>False while the spawn point's respawn timer runs, and once its only enemy is dead.</summary>
    private static bool HasSpawned(EnemySpawnPoint point) =>
        !GameCore.Instance.EnemySpawnStateManager.IsSingleSpawn(point.Name)
        && !GameCore.Instance.EnemySpawnStateManager.TryGetRestOfTimeToSpawn(point.Name, point.RespawnTimeInSec, out _);

    /// <summary>Monsters of the outer areas carry its number: "wolf_3".</summary>
    public static int AreaOf(string enemy) => enemy switch
    {
        "boss" => Bosses,
        "boss_small" or "wolf_heroic" => 3,
        _ => enemy[^1] is >= '2' and <= '4' and var area ? area - '0' : 1,
    };

    private static Vector2 Flat(Vector3 v) => new(v.X, v.Z);
}
