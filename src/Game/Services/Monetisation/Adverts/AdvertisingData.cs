using Embermoor.Core.Balance;
using Newtonsoft.Json;

namespace Embermoor.Services.Monetisation.Adverts;

/// <summary>Limits for the rewards that adverts pay, mostly per day.</summary>
[SheetPageRef("AdvertisingOptions")]
public sealed class AdvertisingOptionsData
{
    [JsonProperty("_amountAdsHardCurrency")]
    [SheetColumnName("AmountAdsViewForHardCurrency")]
    public int AmountAdsHardCurrency { get; init; }

    [JsonProperty("_maxCountAdsUpgradeEquip")]
    public int MaxCountAdsDemonstrationForUpgrade { get; init; }

    /// <summary>The chance, from 0 to 1, that <see cref="AdvertisementManager.CanShowRewardedEndGameRun"/> allows an advert.</summary>
    [JsonProperty("_rewardedEndGameRunChance")]
    public float RewardedEndGameRunChance { get; init; }

    [JsonProperty("_freeSessionsDailyCount")]
    [SheetColumnName("FreeSessionDailyCount")]
    public int FreeSessionsDailyCount { get; init; }
}

/// <summary>The rules for interstitials and offers, and for purchases that spare the player adverts.</summary>
[SheetPageRef("AdvertisingCommonOptions")]
public sealed class AdvertisingCommonData
{
    public int LevelToStartInterstitial { get; init; }
    public int OfferMinTimeSec { get; init; }
    public int BattlePassFrequency { get; init; }
    public int BattlePassAfterNumber { get; init; }
    public int SubscriptionFrequency { get; init; }
    public int SubscriptionShowAfterNumber { get; init; }
    public bool HasBattlePassDisableInterstitials { get; init; }
    public bool HasBattlePassSkipRewarded { get; init; }
    public bool HasSubscriptionDisableInterstitials { get; init; }
    public bool HasSubscriptionSkipRewarded { get; init; }

    /// <summary>Not used: <see cref="LevelToStartInterstitial"/> decides whether interstitials are shown.</summary>
    public bool IsInterstitialActive { get; init; }
}

public sealed class BannersDataContainer : IDefinition
{
    [JsonProperty("commonData")]
    public required BannersCommonData BannersCommonData { get; init; }

    public required EntityLookup<BannersGroupData> BannersGroups { get; init; }
}

[SheetPageRef("BannersCommonData")]
public sealed class BannersCommonData
{
    public bool BannerEnabled { get; init; }
    public int LevelToStartBanner { get; init; }
}

/// <summary>Countries in which the banner advert can be shown, as <see cref="Country.UserIpManager.UserCountryKey"/> names them.</summary>
[SheetPageRef("BannersGroupData")]
public sealed class BannersGroupData : Entity
{
    public IReadOnlyList<string> Geos { get; init; } = [];
    public bool IsActive { get; init; }
}
