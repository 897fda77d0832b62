using Embermoor.Battle.Logic.Abilities;
using Embermoor.Battle.Logic.Offers;
using Embermoor.Battle.Logic.Run;
using Embermoor.Meta.Engineer;

namespace Embermoor.Battle.Logic.Visitors;

public sealed class AngelSystem(AngelSystemState state, AbilitySystem abilities) : ApplyAbilitySystem<AngelSystemState>(state, abilities)
{
    public override bool CanGenerate => true;
    protected override int GenerateCount => 2;
}

/// <summary>The demon's offer. Taking his ability lowers the hero's maximum health.</summary>
public sealed class DemonSystem(DemonSystemState state, AbilitySystem abilities) : ApplyAbilitySystem<DemonSystemState>(state, abilities)
{
    public const string Price = "decrease_maxHP";

    public override bool CanGenerate => true;
    protected override int GenerateCount => 1;

    protected override void OnAbilityApplied() => Abilities.Gain(Price);
}

/// <summary>The engineer's offer, at most one for each of his visits. <see cref="EngineerManager"/> decides whether he has one.</summary>
public sealed class EngineerSystem(EngineerSystemState state, AbilitySystem abilities, BattleManager run, EngineerManager engineer)
    : ApplyAbilitySystem<EngineerSystemState>(state, abilities)
{
    public override bool CanGenerate => true;
    protected override int GenerateCount => 1;

    public bool TryToOffer() => State is { IsApplied: false, IsOffered: false }
        && engineer.IsOfferAvailable(run.CurrentStage, run.CurrentChapterId, run.Random.NextDouble());

    /// <summary>Forgets the offer of the last visit, so that the next visit can bring a new one.</summary>
    public void ForgetLastStage() => (State.IsOffered, State.IsApplied) = (false, false);

    public void OnOffered()
    {
        engineer.OnOffered();
        State.IsOffered = true;
    }
}

public sealed class AngelSystemState : ApplyAbilitySystemState;

public sealed class DemonSystemState : ApplyAbilitySystemState;

public sealed class EngineerSystemState : ApplyAbilitySystemState
{
    public bool IsOffered { get; set; }
}
