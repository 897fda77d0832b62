using Embermoor.Battle.Logic.Abilities;
using Embermoor.Engine;

namespace Embermoor.UI.Tutorial.Abilities;

public sealed class TutorialAbilitiesConfig : Asset
{
    /// <summary>
    /// When a variant can be offered. SelectedAbilityInPrevPool: the player has picked a certain ability from a certain earlier pool.
    /// NoOneSelected: he has picked none of the variant's abilities so far. UseUnselectedAbilityFromPrevPools: he has passed over abilities
    /// in earlier pools, and one of those is offered as well.
    /// </summary>
    public enum ConditionType : byte { None, SelectedAbilityInPrevPool, UseUnselectedAbilityFromPrevPools, NoOneSelected }

    public List<TutorialAbilityPool> Pools { get; set; } = [];
}

[Content]
public sealed class TutorialAbilityPool
{
    public int Id { get; set; }
    public AbilityHolder AbilityHolder { get; set; }

    /// <summary>The possible offers. The first one whose condition holds is used.</summary>
    public List<TutorialAbilityVariant> Variants { get; set; } = [];
}

[Content]
public sealed class TutorialAbilityVariant
{
    public List<string> Abilities { get; set; } = [];
    public TutorialAbilitiesConfig.ConditionType Condition { get; set; }
    public int PrevPool { get; set; }
    public string PrevSelectedAbility { get; set; } = "";
    public List<int> PrevPools { get; set; } = [];
}

/// <summary>A fixed offer of abilities, and the one that the player has picked from it.</summary>
public sealed record TutorialAbility(TutorialAbilityVariant Variant, string AbilityId);
