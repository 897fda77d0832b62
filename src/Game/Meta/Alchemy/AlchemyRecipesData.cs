using Embermoor.Core.Balance;
using Embermoor.Meta.Inventory;
using Newtonsoft.Json;

namespace Embermoor.Meta.Alchemy;

public enum AlchemyRecipeType { None, Attack, Defence, Booster }

/// <summary>The kinds of cauldrons. They differ in price, crafting speed and number of uses.</summary>
public enum AlchemyStationType { None, Common, Small, Big }

[SheetPageRef("AlchemyRecipes")]
public sealed class AlchemyRecipesData : Entity, IInventoryItemData
{
    [JsonProperty("result_id")]
    public required string ResultID { get; init; }

    [JsonProperty("result_type")]
    [SheetColumnName("ResultType")]
    public LootType ResultItemType { get; init; }

    /// <summary>The materials that the recipe needs, in display order: material id → count.</summary>
    public required IReadOnlyDictionary<string, int> Requirements { get; init; }

    public AlchemyRecipeType Type { get; init; }

    [JsonProperty("time_ms")]
    [SheetColumnName("TimeMs")]
    public long CraftTimeMs { get; init; }

    public required string Name { get; init; }
    public string Description { get; init; } = "";
    public string Icon { get; init; } = "";

    /// <summary>What the recipe costs in the alchemy window, in gold.</summary>
    public long Price { get; init; }

    [JsonIgnore]
    public bool IsStackable => false;

    [JsonIgnore]
    public LootType LootKind => LootType.AlchemyRecipe;

    [JsonIgnore]
    public bool IsDismantlable => false;
}

[SheetPageRef("AlchemyMaterials")]
public sealed class AlchemyMaterialsData : Entity, IInventoryItemData
{
    public required string Name { get; init; }
    public string Description { get; init; } = "";
    public string Icon { get; init; } = "";

    [JsonIgnore]
    public bool IsStackable => true;

    [JsonIgnore]
    public LootType LootKind => LootType.AlchemyMaterial;

    [JsonIgnore]
    public bool IsDismantlable => false;
}

[SheetPageRef("AlchemyStations")]
public sealed class AlchemyStationsData
{
    public AlchemyStationType Type { get; init; }

    /// <summary>What a new station of this type costs, in gold.</summary>
    public long Cost { get; init; }

    /// <summary>The share of the crafting time that the station saves: 0.1 is 10 %.</summary>
    [JsonProperty("time_boost")]
    public float TimeBoost { get; init; }

    [JsonProperty("uses")]
    [SheetColumnName("Uses")]
    public int UsesCount { get; init; }

    [JsonProperty("instant_finish_cost_per_minute")]
    [SheetColumnName("InstantFinishCostPerMinute")]
    public int InstantFinishCost { get; init; }
}

/// <summary>How many stations a player of some level may have.</summary>
[SheetPageRef("AlchemyStationsLimit")]
public sealed class AlchemyStationsLimitData
{
    [JsonProperty("comparison")]
    [SheetColumnName("Comparison")]
    public CompareType ComparisonType { get; init; }

    public int Level { get; init; }

    [JsonProperty("stations_count")]
    public int StationsCount { get; init; }
}
