using Embermoor.Meta.Economy;
using Newtonsoft.Json;

namespace Embermoor.Meta.Mercenaries;

public sealed class MercenariesState : TrackingState
{
    public AltarState AltarState { get; set; } = new();
    public List<MercenaryState> MercenaryList { get; set; } = [];

    /// <summary>When the mercenaries get their next income, in milliseconds since 1970.</summary>
    public long NextCollectTime { get; set; }

    /// <summary>When the time until the next income began, in UTC. The earliest date means never.</summary>
    public DateTime LastCollectTime { get; set; }
}

public sealed class AltarState
{
    public int OnlineLevel { get; set; }
    public int OfflineLevel { get; set; }
    public int RosterLevel { get; set; }

    /// <summary>The types of the mercenaries at the altar, in the order of the altar's places.</summary>
    public List<string> PlacedMercenaries { get; set; } = [];

    /// <summary>The types of the mercenaries who are at their last level and have no place at the altar yet.</summary>
    public List<string> AwaitingMercenaries { get; set; } = [];
    public Timestamp LastBannerShowingTimestamp { get; set; }
}

public sealed class MercenaryState
{
    public string MercenaryType { get; set; } = "";

    /// <summary>The mercenary's level; 0 until he is hired.</summary>
    public int CurrentLevel { get; set; }

    /// <summary>How much the mercenary gathers at each income.</summary>
    public long CollectPower { get; set; }
    public long MaxOfflineCollectSize { get; set; }
    public long OfflineCollect { get; set; }
    public long MaxOnlineCollectSize { get; set; }
    public long OnlineCollect { get; set; }
    public int PatrolmanDamage { get; set; }
    public CurrencyType CollectedCurrency { get; set; }

    /// <summary>How many adverts have paid blood essence for this mercenary.</summary>
    public long CurrentRVWatchesCount { get; set; }

    /// <summary>All the income that waits in the mercenary's bag.</summary>
    [JsonIgnore] public long Gathered => OfflineCollect + OnlineCollect;

    /// <summary>Whether the bag is full. The mercenary then gathers nothing more while the game runs.</summary>
    [JsonIgnore] public bool IsBagFull => OnlineCollect > 0 && OnlineCollect >= MaxOnlineCollectSize;
}
