namespace Embermoor.Meta.Shop;

/// <summary>
/// The saved state of the shop. Times are milliseconds since 1970. Written at every save, since even looking at a pack can refill it.
/// </summary>
public sealed class ShopState : IState
{
    public Dictionary<ChestKeyType, int> ChestKeys { get; } = [];

    /// <summary>Chest id → when the chest can next be opened for free or for an advert, in milliseconds since 1970.</summary>
    public Dictionary<string, long> OpeningTime { get; } = [];

    /// <summary>Chest id → how many openings are left before the one with guaranteed rewards.</summary>
    public Dictionary<string, int> GuaranteedCount { get; } = [];

    public bool IsChestsOnceAvailable { get; set; }
    public bool NeedsToShowStarterPack { get; set; }
    public bool IsDailyQuestOnceAvailable { get; set; }

    /// <summary>The store's product id → number of purchases.</summary>
    public Dictionary<string, int> PurchasedProducts { get; } = [];

    public List<string> PurchasedCoinPacks { get; } = [];
    public List<string> ExpiredOffers { get; } = [];

    /// <summary>Pack id → the stock of the crystal pack. The name is misspelled in saves too, so it has to stay.</summary>
    public Dictionary<string, CrystalPackTimerData> CrystalPacTimerkData { get; } = [];

    public OrderedDictionary<string, OfferPackTimerData> OfferPackTimerData { get; } = [];
    public SpecialPackTimerData SpecialPackTimer { get; } = new();
    public HashSet<string> ShowedOffers { get; } = [];
}

public sealed class CrystalPackTimerData
{
    /// <summary>When the pack was last refilled or opened, in milliseconds since 1970.</summary>
    public long Time { get; set; }

    public long AvailableCount { get; set; }
}

public sealed class OfferPackTimerData
{
    public Timestamp StartTime { get; set; }
}

public sealed class SpecialPackTimerData
{
    /// <summary>When the content of the special packs last changed, in milliseconds since 1970.</summary>
    public long Time { get; set; }

    public Dictionary<string, SpecialPackCurrentBoxData> Boxes { get; } = [];
}

public sealed class SpecialPackCurrentBoxData
{
    public required string BoxName { get; set; }

    /// <summary>How many times the player has opened the special pack since its content last changed.</summary>
    public int Count { get; set; }
}
