namespace Embermoor.Battle.Actors.Enemies.Spawning;

/// <summary>Decides what becomes of an enemy that the hero has left behind.</summary>
public enum EnemyOrigin
{
    /// <summary>Spawned by a wave or a quest that waits for its death, or by such an enemy. It stays on the field.</summary>
    Ordered,

    /// <summary>Spawned by a spawn point. It is removed, and spawns again on the hero's next visit.</summary>
    SpawnPoint,

    /// <summary>Split from an enemy of a spawn point, or summoned by one. It is removed for good.</summary>
    Stray,
}
