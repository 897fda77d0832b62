using Embermoor.Core.Balance;

namespace Embermoor.Battle.Logic.Abilities;

/// <summary>How often an ability is offered, against the others of its list.</summary>
[SheetPageRef("Ability_LevelUp_Weights", PerChapter = true)]
public class AbilityProbability : WeightedEntity;
