using Embermoor.Core.Balance;
using Embermoor.Meta.Economy;
using Newtonsoft.Json;

namespace Embermoor.Meta.Merchants;

/// <summary>A merchant who can be summoned to the hub.</summary>
[SheetPageRef("ShopSpawnsCommonData")]
public sealed class ShopSpawnCommonData : Entity
{
    /// <summary>The type by which the merchant is looked up instead of his id, such as "gambler".</summary>
    [JsonProperty("shopSpawn_type")]
    public required string ShopSpawnType { get; init; }

    public string Title { get; init; } = "";
    public required string Name { get; init; }
    public string Description { get; init; } = "";

    [JsonProperty("shopSpawn_icon_id")]
    public string ShopSpawnIconId { get; init; } = "";

    /// <summary>The price for summoning the merchant. It must have exactly one currency.</summary>
    public required IReadOnlyDictionary<CurrencyType, long> CurrencyCost { get; init; }

    [JsonProperty("hero_level")]
    public int HeroLevel { get; init; }

    /// <summary>The hero level from which on the merchant's shadow stands in the hub.</summary>
    [JsonProperty("visibility_level")]
    public int VisibilityLevel { get; init; }
}
