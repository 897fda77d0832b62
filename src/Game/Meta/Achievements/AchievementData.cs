using Embermoor.Core.Balance;
using Embermoor.Meta.Economy;
using Embermoor.Meta.Statistics;

namespace Embermoor.Meta.Achievements;

/// <summary>A ladder of goals on one statistic. Its statistic and its parameters tell it from the others.</summary>
[SheetPageRef("Achievements")]
public sealed class AchievementData
{
    /// <summary>Its place in the list.</summary>
    public int Index { get; init; }
    public GameStatistics GameStatistics { get; init; }
    public CurrencyType CurrencyType { get; init; }

    /// <summary>The tiers, rising: what each asks for, and what it pays.</summary>
    public required OrderedDictionary<long, long> CurrencyByRequirement { get; init; }

    /// <summary>Of a text with a place for the requirement.</summary>
    public required string LocalizationKey { get; init; }

    /// <summary>The chests, rarities or enemies that count. Without any, all do.</summary>
    public IReadOnlyList<string> Parameters { get; init; } = [];
}
