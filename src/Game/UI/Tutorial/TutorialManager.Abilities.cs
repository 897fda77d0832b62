using System.Diagnostics.CodeAnalysis;
using Embermoor.Battle.Logic.Abilities;
using Embermoor.UI.Tutorial.Abilities;
using static Embermoor.UI.Tutorial.Abilities.TutorialAbilitiesConfig;

namespace Embermoor.UI.Tutorial;

// The first abilities that a new player is offered are fixed. The offer of a pool is repeated until he has picked from it.
public sealed partial class TutorialManager
{
    private const int StagesForAbilities = 20;

    private IReadOnlyList<TutorialAbilityPool> _pools = [];

    public bool IsFirstSession => _state.IsFirstSession;
    public IReadOnlyDictionary<int, TutorialAbility> ReceivedAbilities => _state.ReceivedAbilities;
    public int LastSelectedPool => _state.LastSelectedPool;

    private bool ServesAbilities => IsFirstSession && battle.CurrentStage <= StagesForAbilities;

    public void LoadAbilities(IReadOnlyList<TutorialAbilityPool> pools) => _pools = pools;

    /// <summary>True while a fixed offer is waiting for the player's choice. Otherwise a second click on a card would count too.</summary>
    public bool CanReceiveTutorialAbilities() =>
        ServesAbilities && _state.LastSelectedVariant != null && !ReceivedAbilities.ContainsKey(LastSelectedPool);

    public bool TryGetAbilities(AbilityHolder holder, [NotNullWhen(true)] out IReadOnlyList<string>? abilities)
    {
        abilities = null;
        var pool = _pools.FirstOrDefault(pool => pool.AbilityHolder == holder && !ReceivedAbilities.ContainsKey(pool.Id));
        if (!ServesAbilities || pool == null)
            return false;

        foreach (var variant in pool.Variants)
        {
            abilities = OfferOf(variant);
            if (abilities == null)
                continue;

            (_state.LastSelectedPool, _state.LastSelectedVariant) = (pool.Id, variant);
            Save();
            return true;
        }

        Debug.LogError($"No suitable variants in pool {pool.Id}");
        return false;
    }

    public void AbilitySelected(string abilityId)
    {
        if (!CanReceiveTutorialAbilities())
            return;

        _state.ReceivedAbilities[LastSelectedPool] = new TutorialAbility(_state.LastSelectedVariant!, abilityId);
        Save();
    }

    /// <summary>The abilities that a variant offers. Null if its condition doesn't match the player's earlier choices.</summary>
    private List<string>? OfferOf(TutorialAbilityVariant variant) => variant.Condition switch
    {
        ConditionType.None => variant.Abilities,
        ConditionType.SelectedAbilityInPrevPool
            when ReceivedAbilities.TryGetValue(variant.PrevPool, out var pick) && pick.AbilityId == variant.PrevSelectedAbility
            => variant.Abilities,
        ConditionType.NoOneSelected when !ReceivedAbilities.Values.Any(pick => variant.Abilities.Contains(pick.AbilityId))
            => variant.Abilities,
        ConditionType.UseUnselectedAbilityFromPrevPools when PassedOver(variant.PrevPools) is { Count: > 0 } passed
            => [.. variant.Abilities, passed[battle.Random.Next(passed.Count)]],
        _ => null,
    };

    private List<string> PassedOver(IEnumerable<int> pools) =>
    [
        .. from id in pools.TakeWhile(ReceivedAbilities.ContainsKey)
           from ability in ReceivedAbilities[id].Variant.Abilities
           where ability != ReceivedAbilities[id].AbilityId
           select ability,
    ];
}
