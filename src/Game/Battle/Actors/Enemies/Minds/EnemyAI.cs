using Embermoor.Battle.Actors.Behaviors;
using Embermoor.Core.Collections;
using Embermoor.Engine;

namespace Embermoor.Battle.Actors.Enemies.Minds;

/// <summary>The behaviour patterns of a kind of enemy, with their weights. All enemies of that kind share the asset.</summary>
public sealed class EnemyAI : Asset
{
    private Random? _random;
    private List<WeightedEnemyPattern>? _closePatterns;

    public List<WeightedEnemyPattern> AllPatterns { get; set; } = [];

    /// <summary>Picks a random pattern by weight. Null if there is none.</summary>
    /// <param name="isKeptAway">Whether the enemy can't get to the hero. It then leaves out what only hurts from near, if it has a choice.</param>
    public EnemyPattern? GetEnemyPattern(bool isKeptAway = false)
    {
        _random ??= new Random(VisualRandom.Range(0, int.MaxValue));
        _closePatterns ??= AllPatterns.FindAll(each => each.EnemyPattern.AllBehaviors.Exists(behavior => behavior.IsClose));
        return ((isKeptAway ? RandomSelectUtils.SelectByWeight(AllPatterns, _random, _closePatterns) : null)
            ?? RandomSelectUtils.SelectByWeight(AllPatterns, _random))?.EnemyPattern;
    }
}

[Content]
public sealed class WeightedEnemyPattern : IWeighted
{
    /// <summary>How often the pattern is picked, relative to the others. 0 means never.</summary>
    public float Weight { get; set; } = 1;
    [Content(Required = true)] public EnemyPattern EnemyPattern { get; set; } = null!;
}

public sealed class EnemyPattern : BehaviorPattern<EnemyController, EnemyBehavior>;
