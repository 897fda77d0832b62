using Embermoor.Battle.Actors.Behaviors;
using Embermoor.Engine;

namespace Embermoor.Battle.Actors.Pets.Minds;

/// <summary>
/// The behaviour patterns of one kind of pet, for fights and for quiet times. A pet changes the pattern only when the current one has
/// ended.
/// </summary>
public sealed class PetAI : Asset
{
    [Content(Required = true)] public PetPattern IdlePattern { get; set; } = null!;
    [Content(Required = true)] public PetPattern BattlePattern { get; set; } = null!;

    public bool IsUseNavigation => IdlePattern.IsUseNavigation || BattlePattern.IsUseNavigation;

    public PetPattern GetPattern(bool isBattle) => isBattle ? BattlePattern : IdlePattern;
}

public sealed class PetPattern : BehaviorPattern<PetController, PetBehavior>;

/// <summary>One step of a pet's pattern. Pets share the asset, so each one's state is in its <see cref="PetBehaviorData"/>.</summary>
public abstract class PetBehavior : Behavior<PetController>;

/// <summary>Stands for a while.</summary>
public sealed class Idle : PetBehavior
{
    public float Duration { get; set; }

    public override BehaviorUpdateType Type => BehaviorUpdateType.Late;

    public override void OnUpdate(Action callback, PetController actor)
    {
        actor.Data.ResetVelocity();
        if (actor.Data.HasLasted(Duration))
            callback();
    }
}
