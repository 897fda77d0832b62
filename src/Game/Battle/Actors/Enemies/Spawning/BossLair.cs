using Embermoor.Battle.World.Hero;
using Embermoor.Engine;

namespace Embermoor.Battle.Actors.Enemies.Spawning;

/// <summary>The lair of a keeper or lord, to which the hero can travel by the map.</summary>
public sealed class BossLair : Component
{
    [Content(Required = true)] private Transform _arrival = null!;

    /// <summary>The place where the hero arrives. The boss doesn't notice him there.</summary>
    public Transform Arrival => _arrival;
    public string BossId => Point.EnemyId;

    private EnemySpawnPoint Point => Get<EnemySpawnPoint>()!;

    /// <summary>
    /// Whether the hero has just lost against the boss. What kills him may be a fire that the boss has lit, or somebody whom it has called.
    /// </summary>
    public bool HasBeatenHero(PlayerDeath death) => death.EnemyId == BossId || Point.SpawnedEnemy is { IsBossInFight: true };
}
