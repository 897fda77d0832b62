namespace Embermoor.Services.Monetisation.Adverts;

public sealed class AdvertisementState : TrackingState
{
    /// <summary>Despite its name: how many are left today.</summary>
    public int CountShowedAdsCurrency { get; set; }

    /// <summary>Despite its name: how many are left today.</summary>
    public int CountShowedAdsUpgradedEquip { get; set; }

    public int AdsCounter { get; set; }
    public int InterstitialCounter { get; set; }
    public int FreeDailySessionsLeft { get; set; }
    public bool FirstExtraRvOffsetUsed { get; set; }
    public bool HasImmediatelyShowAdvertisingPlacements { get; set; }
    public int OfferCounter { get; set; }
}
