using Embermoor.Core.Balance;
using Newtonsoft.Json;

namespace Embermoor.Meta.Inventory.Equipment;

/// <summary>The price of reaching a level, the same for every piece.</summary>
[SheetPageRef("Equipment_Progression")]
public sealed class EquipmentProgressionData
{
    public int Level { get; init; }

    [JsonProperty("soft_price")]
    public int SoftPrice { get; init; }

    [JsonProperty("scroll_price")]
    public int ScrollPrice { get; init; }
}

/// <summary>How much upgrades improve equipment of one type and rarity, and up to which level.</summary>
[SheetPageRef("Equipment_Upgrade")]
public sealed class EquipmentUpgradeData : IBuildableInstanceData<EquipmentType>
{
    [JsonProperty("type")]
    [SheetColumnName("Type")]
    public EquipmentType Kind { get; init; }

    public Rarity Rarity { get; init; }

    /// <summary>What the key stat gains with each level above 1.</summary>
    [JsonProperty("level_bonus")]
    public float LevelBonus { get; init; }

    [JsonProperty("max_level")]
    public int MaxLevel { get; init; }
}

/// <summary>A recipe for fusion: three equal pieces become one of the next rarity.</summary>
[SheetPageRef("Equipment_Fusion")]
public sealed class FusionData
{
    public required string From { get; init; }
    public required string To { get; init; }
}

/// <summary>
/// How values of several pieces combine. Addendum: 0.1 and 0.2 are 0.3. Multiplier: (1 - 0.1) * (1 - 0.2), the part of the damage that is
/// left.
/// </summary>
public enum StatKind { Addendum, Multiplier }

/// <summary>How the values of a stat on several pieces are combined, and its value without any equipment.</summary>
[SheetPageRef("Stats")]
public sealed class StatData
{
    public Stat Stat { get; init; }
    public float DefaultValue { get; init; }
    public StatKind Kind { get; init; }
}
