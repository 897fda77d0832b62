using Embermoor.Engine;

namespace Embermoor.Battle.Actors.Enemies.Spawning;

/// <summary>The lair of a keeper or lord, to which the hero can travel by the map.</summary>
public sealed class BossLair : Component
{
    [Content(Required = true)] private Transform _arrival = null!;

    /// <summary>The place where the hero arrives. The boss doesn't notice him there.</summary>
    public Transform Arrival => _arrival;
    public string BossId => Get<EnemySpawnPoint>()!.EnemyId;
}
