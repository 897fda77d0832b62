namespace Embermoor.Battle.Actors.Enemies.Spawning;

/// <summary>Decides what becomes of an enemy that the hero has left behind.</summary>
public enum EnemyOrigin
{
    /// <summary>A wave or a quest has spawned it, or its parent, and waits for its death. It stays.</summary>
    Ordered,

    /// <summary>It goes, and is back on the hero's next visit.</summary>
    SpawnPoint,

    /// <summary>Split from, or summoned by, one of a spawn point. It has no place to come back to, and just goes.</summary>
    Stray,
}
