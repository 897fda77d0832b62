using System.Diagnostics.CodeAnalysis;

namespace Embermoor.Battle.Logic.Abilities;

/// <summary>Lets the tutorial decide which abilities the player is offered and may take.</summary>
public interface ITutorialManager
{
    bool IsFirstSession { get; }

    /// <summary>Whether the player may take any ability, even one that wasn't offered.</summary>
    bool CanReceiveTutorialAbilities();

    /// <summary>Returns a fixed list of abilities to offer instead of random ones.</summary>
    bool TryGetAbilities(AbilityHolder holder, [NotNullWhen(true)] out IReadOnlyList<string>? abilities);

    void AbilitySelected(string abilityId);
}
