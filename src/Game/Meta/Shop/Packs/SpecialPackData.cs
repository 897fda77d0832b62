using Embermoor.Core.Balance;
using Newtonsoft.Json;

namespace Embermoor.Meta.Shop.Packs;

/// <summary>
/// A pack in the shop whose content changes every day. Each day, one of its boxes is chosen at random; a <see cref="SpecialBoxData"/> says
/// what the pack can give on that day.
/// </summary>
[SheetPageRef("Shop_SpecialPack")]
public sealed class SpecialPackData : Entity
{
    /// <summary>Whether the first opening of a day is free or takes an advert.</summary>
    [JsonProperty("first_open_from_ads")]
    [SheetColumnName("FirstOpenFromAds")]
    public ChestFreeOpenType OpenType { get; init; }

    [JsonProperty("max_open")]
    public int MaxOpen { get; init; }

    [JsonProperty("icon")]
    public string Icon { get; init; } = "";

    /// <summary>The ids of the boxes from which the day's box is chosen. The values aren't used.</summary>
    [JsonProperty("boxes")]
    public Dictionary<string, int> Boxes { get; init; } = [];

    [JsonProperty("unlocks_on_player_level")]
    [SheetColumnName("UnlocksOnPlayerLevel")]
    public int UnlockLevel { get; init; }
}

/// <summary>The price of one opening of a special pack. Its id is the pack's id.</summary>
[SheetPageRef("Shop_SpecialPack_Cost")]
public sealed class SpecialPackCostData : Entity
{
    /// <summary>After how many openings on the same day this price applies.</summary>
    [JsonProperty("level")]
    public int Level { get; init; }

    [JsonProperty("cost")]
    public int Cost { get; init; }
}

/// <summary>
/// What a special pack can give on the days for which this box is chosen, with the texts and the icon that the shop shows.
/// </summary>
[SheetPageRef("Shop_SpecialBox_Boxes")]
public sealed class SpecialBoxData : Entity
{
    [JsonProperty("name")]
    public string Name { get; init; } = "";

    [JsonProperty("description")]
    public string Description { get; init; } = "";

    [JsonProperty("icon")]
    public string Icon { get; init; } = "";

    /// <summary>Id of a <see cref="SpecialBoxPositionData"/> → the chance that it gives one of its items, from 0 to 1.</summary>
    [JsonProperty("positions")]
    public Dictionary<string, float> Positions { get; init; } = [];
}

/// <summary>A part of a box, which gives one of its items or nothing.</summary>
[SheetPageRef("Shop_SpecialBox_Position")]
public sealed class SpecialBoxPositionData : Entity
{
    /// <summary>The possible items, one of which is chosen at random: id of the <see cref="SpecialBoxItemData"/> → weight.</summary>
    [JsonProperty("items")]
    public Dictionary<string, float> Items { get; init; } = [];
}

/// <summary>A reward with its amount, for the positions of boxes.</summary>
[SheetPageRef("Shop_SpecialBox_Items")]
public sealed class SpecialBoxItemData : Entity
{
    /// <summary>The id of the reward, such as "scroll_weapon".</summary>
    [JsonProperty("item")]
    public string Item { get; init; } = "";

    [JsonProperty("amount")]
    public int Amount { get; init; }
}
