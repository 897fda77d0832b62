namespace Embermoor.Meta.Economy;

/// <summary>Where an added amount of a currency came from, such as "level_up". Only <see cref="Source"/> is read.</summary>
public sealed class CurrencyChanged(string source, string itemType = "", string itemName = "")
{
    /// <summary>The source of monsters' loot. Such gains are too frequent to be reported one by one.</summary>
    public const string MonsterSource = "mob_die";

    public string Source { get; set; } = source;
    public string ItemType { get; set; } = itemType;
    public string ItemName { get; set; } = itemName;
    public string? CurrencyType { get; set; }
    public long Value { get; set; }
}
