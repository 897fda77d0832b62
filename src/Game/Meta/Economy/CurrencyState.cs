namespace Embermoor.Meta.Economy;

/// <summary>The saved wallet. Both maps hold every currency, also one that a save does not know yet.</summary>
public sealed class CurrencyState : TrackingState
{
    /// <summary>The best income from monsters over one sampling window.</summary>
    public long MaxSoftCurrencyAmountFromMobs { get; set; }

    /// <summary>When the last sampling window closed, as a timestamp in milliseconds.</summary>
    public long LastSoftCalculatingTime { get; set; }

    /// <summary>The capacity for souls, which the Backpack stat raises. Nothing enforces it.</summary>
    public long MaxHeroProgressCurrencyAmount { get; set; }

    public Dictionary<CurrencyType, long> CurrencyAmount { get; } = Zeros();
    public Dictionary<CurrencyType, long> SpentCurrencyAmount { get; } = Zeros();

    private static Dictionary<CurrencyType, long> Zeros() => Enum.GetValues<CurrencyType>().ToDictionary(type => type, _ => 0L);
}
