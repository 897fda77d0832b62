using Embermoor.Core.Balance;
using Embermoor.Meta.Economy;
using Newtonsoft.Json;

namespace Embermoor.Meta.Mercenaries;

[SheetPageRef("MercenarySettingsData")]
public sealed class MercenarySettingsData
{
    /// <summary>The source that the wallet is told for every collection.</summary>
    [JsonProperty("currency_changed_message")] public string CurrencyChangedMessage { get; init; } = "";

    /// <summary>Seconds from one income to the next.</summary>
    [JsonProperty("time_delay")] public int TimerDelay { get; init; }

    /// <summary>Away from the altar: the minutes that count while the game is closed, and how many incomes the bag holds of them.</summary>
    [JsonProperty("max_offline_duration")] public int MaxOfflineDuration { get; init; }

    /// <summary>Away from the altar: how many incomes the bag holds while the game runs.</summary>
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

    /// <summary>What he gathers.</summary>
    public CurrencyType CurrencyType { get; init; }
    public int MaxLevel { get; init; }
    public string ChapterId { get; init; } = "";

    /// <summary>What an advert in his window pays, and how often.</summary>
    [JsonProperty("blood_essence_for_rv")] public long BloodEssenceForRV { get; init; }
    [JsonProperty("max_rv_watch_count")] public long MaxRVWatchCount { get; init; }
}

/// <summary>The step from one level of a mercenary to the next. Its power and damage are added to his.</summary>
[SheetPageRef("MercenariesData")]
public sealed class MercenaryData : Entity
{
    [JsonProperty("mercenary_type")] public required string MercenaryType { get; init; }

    /// <summary>Before the step: 0 hires him.</summary>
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

    /// <summary>Opens the altar.</summary>
    public int HeroLevel { get; init; }
}

/// <summary>One level on one of the altar's tracks. Each track needs a level 0.</summary>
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
