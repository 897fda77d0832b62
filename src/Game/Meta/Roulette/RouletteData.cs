using Embermoor.Core.Balance;
using Embermoor.Meta.Inventory;
using Newtonsoft.Json;

namespace Embermoor.Meta.Roulette;

[SheetPageRef("Roulette_Common_Data")]
public sealed class RouletteCommonData
{
    /// <summary>Crystals for the first spin.</summary>
    public int BasePrice { get; init; }

    /// <summary>The factor by which each paid spin raises the price.</summary>
    public float PriceMultiplier { get; init; }

    /// <summary>Hours until the price and the number of adverts are reset.</summary>
    public int ResetHours { get; init; }
    public int MaxAds { get; init; }
}

/// <summary>What the slots of the gambler's wheel give at one rarity. For each type of equipment: reward id → count.</summary>
[SheetPageRef("Roulette_Rewards")]
public sealed class RouletteRewardData
{
    [JsonProperty("_weapon")] private readonly Dictionary<string, int> _weapon = [];
    [JsonProperty("_armor")] private readonly Dictionary<string, int> _armor = [];
    [JsonProperty("_ring")] private readonly Dictionary<string, int> _ring = [];
    [JsonProperty("_pet")] private readonly Dictionary<string, int> _pet = [];

    public Rarity Rarity { get; init; }

    public IReadOnlyDictionary<string, int> GetByEquipmentType(EquipmentType equipmentType) => equipmentType switch
    {
        EquipmentType.Weapon => _weapon,
        EquipmentType.Armor => _armor,
        EquipmentType.Ring => _ring,
        EquipmentType.Pet => _pet,
        _ => throw new ArgumentOutOfRangeException(nameof(equipmentType), equipmentType, null),
    };
}

/// <summary>A slot gives a piece of its kind, or raises the rarity of the whole wheel and spins it again.</summary>
public readonly record struct RouletteSlotData(bool IsUpgrade, EquipmentType EquipmentType);
