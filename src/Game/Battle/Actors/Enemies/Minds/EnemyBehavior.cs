using Embermoor.Battle.Actors.Behaviors;

namespace Embermoor.Battle.Actors.Enemies.Minds;

/// <summary>One thing that enemies do. What belongs to one of them lies in its <see cref="EnemyBehaviorData"/>.</summary>
public abstract class EnemyBehavior : Behavior<EnemyController>
{
    /// <summary>What it takes from the battle's pools, by id.</summary>
    public virtual IEnumerable<string> GetPoolItems() => [];
}
