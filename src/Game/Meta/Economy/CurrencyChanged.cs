namespace Embermoor.Meta.Economy;

/// <summary>Where a gain came from.</summary>
public sealed class CurrencyChanged(string source, string itemType = "", string itemName = "")
{
    /// <summary>Loot of monsters: too frequent to be reported one by one.</summary>
    public const string MonsterSource = "mob_die";

    public string Source { get; set; } = source;
    public string ItemType { get; set; } = itemType;
    public string ItemName { get; set; } = itemName;
    public string? CurrencyType { get; set; }
    public long Value { get; set; }
}
