namespace Embermoor.Meta.Offers;

public sealed class OfferManagerState : TrackingState
{
    /// <summary>When an offer was last shown; 0 for never.</summary>
    public Timestamp LastOfferShowingTime { get; set; }

    public List<Offer> Offers { get; } = [];
    public SpecialIconOffer? ActiveIconOffer { get; set; }
}

public sealed class Offer(string id)
{
    public string Id => id;
    public Timestamp ShowTime { get; set; }
    public Timestamp NextActivationTime { get; set; }
    public int ShowingCount { get; set; }
    public int BuyCount { get; set; }

    /// <summary>Whether the offer is on sale in the shop.</summary>
    public bool IsShowing { get; set; }

    /// <summary>How many times the offer was closed without a purchase, or ran out.</summary>
    public int DiscardCount { get; set; }
}

public sealed record SpecialIconOffer(string Id);
