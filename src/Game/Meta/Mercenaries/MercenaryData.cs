using Embermoor.Core.Balance;
using Embermoor.Meta.Economy;
using Newtonsoft.Json;

namespace Embermoor.Meta.Mercenaries;

[SheetPageRef("MercenarySettingsData")]
public sealed class MercenarySettingsData
{
    /// <summary>The name under which collected income is reported to the <see cref="CurrencyManager"/> as its source.</summary>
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

    /// <summary>The level from which the upgrade starts. The row with 0 is for hiring the mercenary.</summary>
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
    /// <summary>
    /// What an upgrade of the altar raises: how much the bags there can gather while the game is closed (OfflineTimer) or runs
    /// (OnlineTimer), or the number of places (Roster).
    /// </summary>
    public enum UpgradeType { OfflineTimer, OnlineTimer, Roster }

    [JsonProperty("upgradeType")] public UpgradeType Upgrade { get; init; }
    public int UpgradeLevel { get; init; }

    /// <summary>
    /// How many incomes the bag of each mercenary at the altar can hold (the two timers), or how many places the altar has (Roster).
    /// </summary>
    public int UpgradeValue { get; init; }

    /// <summary>The price of this level, in blood essence.</summary>
    public long Cost { get; init; }
    public int HeroLevel { get; init; }
}
