using System.Diagnostics.CodeAnalysis;

namespace Embermoor.Battle.Logic.Abilities;

/// <summary>What the tutorial decides in a run.</summary>
public interface ITutorialManager
{
    bool IsFirstSession { get; }

    /// <summary>Any ability may be taken, offered or not.</summary>
    bool CanReceiveTutorialAbilities();

    /// <summary>A fixed offer in place of a random one.</summary>
    bool TryGetAbilities(AbilityHolder holder, [NotNullWhen(true)] out IReadOnlyList<string>? abilities);

    void AbilitySelected(string abilityId);
}
