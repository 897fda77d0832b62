using System.Numerics;
using Embermoor.Battle.Actors.Enemies;
using Embermoor.Core.Startup;
using Embermoor.Modes;
using Embermoor.Modes.Arena;
using Embermoor.Modes.Waves;

namespace Playtest.Routes;

/// <summary>In waves and duels: straight to the nearest enemy, and between two waves back to the middle.</summary>
internal sealed class ClosedFightRoute : IRoute
{
    private const float NearEnough = 1.5f, Reach = 40;

    public static bool IsOn => GameCore.Instance.BattleModeManager.IsRunning(~BattleModes.Dungeon) || ArenaController.Instance.IsBusy;

    public Vector2? Next(Vector3 position)
    {
        var enemy = EnemiesManager.Instance.Enemies.MinBy(each => Vector3.Distance(each.Transform.Position, position));
        var goal = enemy?.Transform.Position ?? MobsWaveController.Instance.Arena?.PlayerSpawnPosition ?? position;
        var way = new Vector2(goal.X - position.X, goal.Z - position.Z);
        return way.Length() is > NearEnough and < Reach ? Vector2.Normalize(way) : null;
    }
}
