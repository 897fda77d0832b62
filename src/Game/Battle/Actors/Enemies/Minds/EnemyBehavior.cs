using Embermoor.Battle.Actors.Behaviors;

namespace Embermoor.Battle.Actors.Enemies.Minds;

/// <summary>
/// One step of an enemy's pattern, such as a walk or an attack. Enemies share it, so each one's state is in its <see
/// cref="EnemyBehaviorData"/>.
/// </summary>
public abstract class EnemyBehavior : Behavior<EnemyController>
{
    /// <summary>Whether this is an attack that only hurts a hero whom the enemy can get to.</summary>
    public virtual bool IsClose => false;

    /// <summary>The asset ids of all effects and projectiles that the behaviour spawns.</summary>
    public virtual IEnumerable<string> GetPoolItems() => [];
}
