using Embermoor.Core.Balance;
using Newtonsoft.Json;

namespace Embermoor.Meta.Inventory.Equipment;

/// <summary>One piece of equipment in one rarity. Its id ends with the rarity's: "revolvers_epic".</summary>
[SheetPageRef("Equipment")]
public sealed class EquipmentData : ParameteredData, IInventoryItemData, IBuildableInstanceData<EquipmentType>
{
    [JsonProperty("visual")]
    private readonly Dictionary<string, string> _visual = [];

    public required string ID { get; init; }

    /// <summary>The text key of the name, such as "revolvers". For a weapon, it also determines the <see cref="WeaponType"/>.</summary>
    public required string Name { get; init; }

    [JsonProperty("type")]
    [SheetColumnName("Type")]
    public EquipmentType Kind { get; init; }

    public string Icon { get; init; } = "";
    public string Description { get; init; } = "";
    public Rarity Rarity { get; init; }
    [SheetColumnName("Stat Description")] public string StatDescription { get; init; } = "";
    public IReadOnlyDictionary<Stat, float> Stats { get; init; } = new Dictionary<Stat, float>();

    /// <summary>The one stat that grows with the level.</summary>
    [JsonProperty("key_stat")]
    public Stat KeyStat { get; init; } = Stat.None;

    /// <summary>The abilities that the piece gives while worn: label → ability id. The labels have no meaning for the game.</summary>
    public IReadOnlyDictionary<string, string> Ability { get; init; } = new Dictionary<string, string>();

    public bool IsDismantlable { get; init; }

    /// <summary>The order for merge offers, which choose the item with the lowest value.</summary>
    [DefaultIfEmpty(999)]
    public int Priority { get; init; } = 999;

    [JsonIgnore]
    public bool IsMaxRarity => Rarity == Rarity.EnchantedLegendary;

    [JsonIgnore]
    public string LobbyModel => _visual.GetValueOrDefault("lobby_model", "");

    [JsonIgnore]
    public string BattleModel => _visual.GetValueOrDefault("battle_model", "");

    [JsonIgnore]
    public bool IsStackable => false;

    [JsonIgnore]
    public LootType LootKind => LootType.Equipment;
}
