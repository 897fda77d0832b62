namespace Embermoor.Meta.Shop;

/// <summary>Times are milliseconds since 1970. Written at every save, since even looking at a pack can refill it.</summary>
public sealed class ShopState : IState
{
    public Dictionary<ChestKeyType, int> ChestKeys { get; } = [];

    /// <summary>By chest: from when it can be opened for free or for an advert.</summary>
    public Dictionary<string, long> OpeningTime { get; } = [];

    /// <summary>By chest: openings left before the guaranteed one.</summary>
    public Dictionary<string, int> GuaranteedCount { get; } = [];

    public bool IsChestsOnceAvailable { get; set; }
    public bool NeedsToShowStarterPack { get; set; }
    public bool IsDailyQuestOnceAvailable { get; set; }

    /// <summary>By the store's product id.</summary>
    public Dictionary<string, int> PurchasedProducts { get; } = [];

    public List<string> PurchasedCoinPacks { get; } = [];
    public List<string> ExpiredOffers { get; } = [];

    /// <summary>Spelled so in saves.</summary>
    public Dictionary<string, CrystalPackTimerData> CrystalPacTimerkData { get; } = [];

    public OrderedDictionary<string, OfferPackTimerData> OfferPackTimerData { get; } = [];
    public SpecialPackTimerData SpecialPackTimer { get; } = new();
    public HashSet<string> ShowedOffers { get; } = [];
}

public sealed class CrystalPackTimerData
{
    /// <summary>When the pack was last refilled or opened.</summary>
    public long Time { get; set; }

    public long AvailableCount { get; set; }
}

public sealed class OfferPackTimerData
{
    public Timestamp StartTime { get; set; }
}

public sealed class SpecialPackTimerData
{
    /// <summary>The start of the current period.</summary>
    public long Time { get; set; }

    public Dictionary<string, SpecialPackCurrentBoxData> Boxes { get; } = [];
}

public sealed class SpecialPackCurrentBoxData
{
    public required string BoxName { get; set; }

    /// <summary>Openings in this period.</summary>
    public int Count { get; set; }
}
