using Embermoor.Core.Balance;

namespace Embermoor.Battle.Logic.Abilities;

/// <summary>An ability that can be offered, and its weight: how often it comes, relative to the others of the same list.</summary>
[SheetPageRef("Ability_LevelUp_Weights", PerChapter = true)]
public class AbilityProbability : WeightedEntity;
