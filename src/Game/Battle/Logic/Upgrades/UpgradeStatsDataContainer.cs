using Embermoor.Core.Balance;
using Embermoor.Meta.Economy;
using Newtonsoft.Json;

namespace Embermoor.Battle.Logic.Upgrades;

/// <summary>One of the hero's stats, such as attack, whose levels the player can buy.</summary>
[SheetPageRef("StatsData")]
public sealed class StatsData : Entity
{
    [JsonProperty("upgrade_type")]
    [SheetColumnName("UpgradeType")]
    public UpgradeType Type { get; init; }

    /// <summary>
    /// Key of the text that names the stat, such as <c>upgrade_attack</c>. The shop in battle also finds the stat by this key.
    /// </summary>
    public required string Name { get; init; }

    public string Description { get; init; } = "";
    public string Format { get; init; } = "";

    [JsonProperty("currencyType")]
    [SheetColumnName("Currency Type")]
    public CurrencyType Currency { get; init; }
}

/// <summary>One level of a stat that the player can buy: its price, and what it adds.</summary>
[SheetPageRef("UpgradeData")]
public sealed class UpgradeData : Entity
{
    [JsonProperty("upgrade_type")]
    [SheetColumnName("UpgradeType")]
    public UpgradeType Type { get; init; }

    /// <summary>How many levels of the stat have to be bought before this one.</summary>
    public int Level { get; init; }

    public float Value { get; init; }
    public long Cost { get; init; }

    [JsonProperty("hero_level")]
    public int HeroLevel { get; init; }
}

public sealed class UpgradeStatsDataContainer : IDefinition
{
    private Dictionary<UpgradeType, UpgradeData[]>? _upgradesByType;
    private Dictionary<UpgradeType, StatsData>? _statsByType;

    public required IReadOnlyList<UpgradeData> UpgradeData { get; init; }

    [JsonProperty("statsData")]
    public required IReadOnlyList<StatsData> AllStatsData { get; init; }

    [JsonIgnore]
    public IReadOnlyDictionary<UpgradeType, UpgradeData[]> UpgradesByType => _upgradesByType ??= UpgradeData
        .GroupBy(row => row.Type)
        .ToDictionary(rows => rows.Key, rows => rows.OrderBy(row => row.Level).ToArray());

    [JsonIgnore]
    public IReadOnlyDictionary<UpgradeType, StatsData> StatsByType => _statsByType ??= AllStatsData.ToDictionary(stat => stat.Type);
}
