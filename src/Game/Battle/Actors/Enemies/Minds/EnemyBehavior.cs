using Embermoor.Battle.Actors.Behaviors;

namespace Embermoor.Battle.Actors.Enemies.Minds;

/// <summary>
/// One step of an enemy's pattern, such as a walk or an attack. Enemies share it, so each one's state is in its <see
/// cref="EnemyBehaviorData"/>.
/// </summary>
public abstract class EnemyBehavior : Behavior<EnemyController>
{
    /// <summary>The asset ids of all effects and projectiles that the behaviour spawns.</summary>
    public virtual IEnumerable<string> GetPoolItems() => [];
}
