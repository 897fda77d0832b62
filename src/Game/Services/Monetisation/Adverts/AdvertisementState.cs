namespace Embermoor.Services.Monetisation.Adverts;

public sealed class AdvertisementState : TrackingState
{
    /// <summary>The number of adverts that can still pay a currency today, despite the name.</summary>
    public int CountShowedAdsCurrency { get; set; }

    /// <summary>The number of adverts that can still pay for an upgrade today, despite the name.</summary>
    public int CountShowedAdsUpgradedEquip { get; set; }

    public int AdsCounter { get; set; }
    public int InterstitialCounter { get; set; }
    public int FreeDailySessionsLeft { get; set; }
    public bool FirstExtraRvOffsetUsed { get; set; }
    public bool HasImmediatelyShowAdvertisingPlacements { get; set; }
    public int OfferCounter { get; set; }
}
