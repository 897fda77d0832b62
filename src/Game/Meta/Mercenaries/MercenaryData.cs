using Embermoor.Core.Balance;
using Embermoor.Meta.Economy;
using Newtonsoft.Json;

namespace Embermoor.Meta.Mercenaries;

[SheetPageRef("MercenarySettingsData")]
public sealed class MercenarySettingsData
{
    /// <summary>The source name of the collected income, as the wallet gets it.</summary>
    [JsonProperty("currency_changed_message")] public string CurrencyChangedMessage { get; init; } = "";

    /// <summary>Seconds from one income to the next.</summary>
    [JsonProperty("time_delay")] public int TimerDelay { get; init; }

    /// <summary>
    /// For mercenaries who aren't at the altar: how many minutes of a closed game count, and how many incomes the bag can hold from that
    /// time.
    /// </summary>
    [JsonProperty("max_offline_duration")] public int MaxOfflineDuration { get; init; }

    /// <summary>For mercenaries who aren't at the altar: how many incomes the bag can hold from the time while the game runs.</summary>
    [JsonProperty("max_online_duration")] public int MaxOnlineDuration { get; init; }
}

/// <summary>One type of mercenary.</summary>
[SheetPageRef("MercenaryCommonData")]
public sealed class MercenaryCommonData : Entity
{
    [JsonProperty("mercenary_type")] public required string MercenaryType { get; init; }
    public string Name { get; init; } = "";
    public string Description { get; init; } = "";
    [JsonProperty("mercenary_icon_id")] public string MercenaryIconId { get; init; } = "";

    /// <summary>The currency that the mercenary gathers.</summary>
    public CurrencyType CurrencyType { get; init; }
    public int MaxLevel { get; init; }
    public string ChapterId { get; init; } = "";

    /// <summary>The blood essence that an advert in the mercenary's window pays. <see cref="MaxRVWatchCount"/> limits how often.</summary>
    [JsonProperty("blood_essence_for_rv")] public long BloodEssenceForRV { get; init; }
    [JsonProperty("max_rv_watch_count")] public long MaxRVWatchCount { get; init; }
}

/// <summary>An upgrade of a mercenary to his next level. Its power and damage are added to those that he has.</summary>
[SheetPageRef("MercenariesData")]
public sealed class MercenaryData : Entity
{
    [JsonProperty("mercenary_type")] public required string MercenaryType { get; init; }

    /// <summary>The level before the upgrade. 0 is the price of hiring.</summary>
    public int Level { get; init; }
    public long CollectPower { get; init; }
    public required IReadOnlyDictionary<CurrencyType, long> CurrencyCost { get; init; }
    [JsonProperty("hero_level")] public int HeroLevel { get; init; }
    [JsonProperty("patrolman_damage")] public int PatrolmanDamage { get; init; }

    [JsonIgnore] public CurrencyType CurrencyType => CurrencyCost.Single().Type;
    [JsonIgnore] public long Cost => CurrencyCost.Single().Amount;
}

[SheetPageRef("AltarCommonData")]
public sealed class AltarCommonData
{
    public float DefaultAltarRewardMultiplier { get => MathF.Round(field, 1); init; }
    public float RvAltarRewardMultiplier { get => MathF.Round(field, 1); init; }
    public float RvAltarBannerMultiplier { get => MathF.Round(field, 1); init; }

    /// <summary>Seconds from one offer of the banner to the next.</summary>
    public long BannerTimer { get; init; }

    /// <summary>The hero level that unlocks the altar.</summary>
    public int HeroLevel { get; init; }
}

/// <summary>
/// One level on one of the altar's three tracks of upgrades (<see cref="UpgradeType"/>). Each track needs a row for level 0.
/// </summary>
[SheetPageRef("AltarUpgradeData")]
public sealed class AltarUpgradeData : Entity
{
    public enum UpgradeType { OfflineTimer, OnlineTimer, Roster }

    [JsonProperty("upgradeType")] public UpgradeType Upgrade { get; init; }
    public int UpgradeLevel { get; init; }

    /// <summary>Minutes on the timers' tracks, places on the roster's.</summary>
    public int UpgradeValue { get; init; }

    /// <summary>In blood essence, to reach this level.</summary>
    public long Cost { get; init; }
    public int HeroLevel { get; init; }
}
