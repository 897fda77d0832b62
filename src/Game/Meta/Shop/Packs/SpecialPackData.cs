using Embermoor.Core.Balance;
using Newtonsoft.Json;

namespace Embermoor.Meta.Shop.Packs;

/// <summary>A pack that offers one of its boxes each day.</summary>
[SheetPageRef("Shop_SpecialPack")]
public sealed class SpecialPackData : Entity
{
    /// <summary>What the first opening of a day costs.</summary>
    [JsonProperty("first_open_from_ads")]
    [SheetColumnName("FirstOpenFromAds")]
    public ChestFreeOpenType OpenType { get; init; }

    [JsonProperty("max_open")]
    public int MaxOpen { get; init; }

    [JsonProperty("icon")]
    public string Icon { get; init; } = "";

    /// <summary>Only the keys count: the ids of the boxes.</summary>
    [JsonProperty("boxes")]
    public Dictionary<string, int> Boxes { get; init; } = [];

    [JsonProperty("unlocks_on_player_level")]
    [SheetColumnName("UnlocksOnPlayerLevel")]
    public int UnlockLevel { get; init; }
}

/// <summary>A price of the pack with this id.</summary>
[SheetPageRef("Shop_SpecialPack_Cost")]
public sealed class SpecialPackCostData : Entity
{
    /// <summary>How many openings of the same day come before the one with this price.</summary>
    [JsonProperty("level")]
    public int Level { get; init; }

    [JsonProperty("cost")]
    public int Cost { get; init; }
}

[SheetPageRef("Shop_SpecialBox_Boxes")]
public sealed class SpecialBoxData : Entity
{
    [JsonProperty("name")]
    public string Name { get; init; } = "";

    [JsonProperty("description")]
    public string Description { get; init; } = "";

    [JsonProperty("icon")]
    public string Icon { get; init; } = "";

    /// <summary>Position id → the chance that the position gives something, from 0 to 1.</summary>
    [JsonProperty("positions")]
    public Dictionary<string, float> Positions { get; init; } = [];
}

[SheetPageRef("Shop_SpecialBox_Position")]
public sealed class SpecialBoxPositionData : Entity
{
    /// <summary>Box item id → weight in the draw.</summary>
    [JsonProperty("items")]
    public Dictionary<string, float> Items { get; init; } = [];
}

[SheetPageRef("Shop_SpecialBox_Items")]
public sealed class SpecialBoxItemData : Entity
{
    /// <summary>A reward id.</summary>
    [JsonProperty("item")]
    public string Item { get; init; } = "";

    [JsonProperty("amount")]
    public int Amount { get; init; }
}
