using Embermoor.Core.Balance;
using Embermoor.Meta.Economy;
using Newtonsoft.Json;

namespace Embermoor.Meta.Merchants;

/// <summary>A merchant who can be summoned to the hub.</summary>
[SheetPageRef("ShopSpawnsCommonData")]
public sealed class ShopSpawnCommonData : Entity
{
    /// <summary>He is looked up by this, not by his id.</summary>
    [JsonProperty("shopSpawn_type")]
    public required string ShopSpawnType { get; init; }

    public string Title { get; init; } = "";
    public required string Name { get; init; }
    public string Description { get; init; } = "";

    [JsonProperty("shopSpawn_icon_id")]
    public string ShopSpawnIconId { get; init; } = "";

    /// <summary>In exactly one currency.</summary>
    public required IReadOnlyDictionary<CurrencyType, long> CurrencyCost { get; init; }

    [JsonProperty("hero_level")]
    public int HeroLevel { get; init; }

    /// <summary>From this level on his shadow stands in the hub.</summary>
    [JsonProperty("visibility_level")]
    public int VisibilityLevel { get; init; }
}
