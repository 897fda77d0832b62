using System.Numerics;
using Embermoor.Battle.Actors.Enemies.Spawning;
using Embermoor.Engine;
using Embermoor.Modes.Dungeons;

namespace Playtest.Routes;

/// <summary>To each monster in turn, the master last, and then to the exit.</summary>
internal sealed class DungeonRoute : IRoute
{
    private const double MinutesOfPatience = 2;

    private readonly Pathfinder _paths;
    private readonly List<EnemySpawnPoint> _left;
    private readonly Transform _exit;
    private readonly PlayStats _stats;
    private double _minutesWalked;
    private EnemySpawnPoint? _goal;

    public DungeonRoute(Dungeon dungeon, PlayStats stats)
    {
        (Dungeon, _stats) = (dungeon, stats);
        _paths = new Pathfinder(dungeon.Transform.Position);
        _exit = dungeon.Object.GetInChildren<DungeonExitTrigger>()!.Transform;
        _left = [.. dungeon.Object.GetAllInChildren<EnemySpawnPoint>()];
        foreach (var point in _left)
            point.OnEnemyDied += () => _left.Remove(point);
        if (dungeon is BossDungeon { Boss: var master })
            master.OnEnemyDied += () => stats.Record.Fights.BeatKeeper(master.EnemyId);
    }

    public Dungeon Dungeon { get; }

    public Vector2? Next(Vector3 position)
    {
        if (_goal != null && !_left.Contains(_goal) || _goal == null && _left.Count > 0)
        {
            _goal = _left.MinBy(point => (point == (Dungeon as BossDungeon)?.Boss, Vector3.Distance(point.Position, position)));
            _minutesWalked = 0;
        }

        var target = _goal?.SpawnedEnemy?.Transform ?? _goal?.Transform ?? _exit;
        if ((_minutesWalked += Bot.MinutesPerDecision) > MinutesOfPatience)
        {
            _stats.GetStuck($"in {Dungeon.Id} at {Local(position)}, "
                + $"on his way to {_goal?.Name ?? "the exit"} at {Local(target.Position)}");
            _left.Remove(_goal!);
            _minutesWalked = 0;
        }

        var way = _paths.Direction(position, target.Position, []);
        // Only the master has to fall. Whoever hovers in a corner that can't be reached comes by himself, or stays there.
        if (way == null && _goal != null && _goal != (Dungeon as BossDungeon)?.Boss)
            _left.Remove(_goal);

        return way;
    }

    private string Local(Vector3 position) =>
        $"{position.X - Dungeon.Transform.Position.X:0} {position.Z - Dungeon.Transform.Position.Z:0}";
}
