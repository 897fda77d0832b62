using Embermoor.Battle.Logic.Abilities;
using Embermoor.Battle.Logic.Run;

namespace Embermoor.Battle.Logic.Offers;

/// <summary>Offers a choice of abilities for each level that the hero gains.</summary>
public sealed class LevelUpSystem(LevelUpSystemState state, AbilitySystem abilities, Progression progression)
    : ApplyAbilitySystem<LevelUpSystemState>(state, abilities)
{
    public event Action? LevelUpCompleted;

    public override bool CanGenerate => State.AdditionalLevelUpCount > 0 || OwedByLevel > 0;
    protected override int GenerateCount => 3;
    private int OwedByLevel => progression.Level - State.LastTakenLevel;

    protected override void OnAnswered()
    {
        base.OnAnswered();
        if (State.AdditionalLevelUpCount > 0)
            State.AdditionalLevelUpCount--;
        else if (OwedByLevel > 0)
            State.LastTakenLevel++;

        LevelUpCompleted?.Invoke();
    }
}

public sealed class LevelUpSystemState : ApplyAbilitySystemState
{
    /// <summary>Number of choices that the player may still make in addition to those for levels.</summary>
    public int AdditionalLevelUpCount { get; set; }

    /// <summary>The last level for which the player has made his choice.</summary>
    public int LastTakenLevel { get; set; }
}
