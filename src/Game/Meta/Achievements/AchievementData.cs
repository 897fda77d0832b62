using Embermoor.Core.Balance;
using Embermoor.Meta.Economy;
using Embermoor.Meta.Statistics;

namespace Embermoor.Meta.Achievements;

/// <summary>
/// An achievement: a series of rising goals (tiers) on one statistic. The statistic and the parameters together identify it.
/// </summary>
[SheetPageRef("Achievements")]
public sealed class AchievementData
{
    /// <summary>The sort order in the list of achievements.</summary>
    public int Index { get; init; }
    public GameStatistics GameStatistics { get; init; }
    public CurrencyType CurrencyType { get; init; }

    /// <summary>The tiers in rising order: required amount → reward amount.</summary>
    public required OrderedDictionary<long, long> CurrencyByRequirement { get; init; }

    /// <summary>
    /// The key of the description text, such as "Achievement_monsters". The text has the placeholder {0} for the required amount.
    /// </summary>
    public required string LocalizationKey { get; init; }

    /// <summary>
    /// What counts toward the goal: ids of chests or enemies, or names of rarities, such as "chest_1" or "Rare". If empty, everything
    /// counts.
    /// </summary>
    public IReadOnlyList<string> Parameters { get; init; } = [];
}
