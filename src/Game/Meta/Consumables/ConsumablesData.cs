using Embermoor.Core.Balance;
using Embermoor.Meta.Inventory;
using Newtonsoft.Json;

namespace Embermoor.Meta.Consumables;

/// <summary>
/// What a potion raises while it works: the damage of a status effect, the resistance to one, a kind of loot or a stat of the hero.
/// Recurring and Festival are the currencies of events.
/// </summary>
public enum ConsumableType
{
    None, ElementalDamage, Resist, Experience, Crystals, Souls, Amethysts, Gold, Recurring, Festival, LootObjects,
    Attack, Health, AttackSpeed, AttackRange, CriticalChance, CriticalMultiplier, HeadshotChance, DodgeChance, MoveSpeed,
    Vampirism, HealthRegeneration, DamageBlock,
}

/// <summary>
/// The slots for potions that can be used in battle. SubscriptionSlot is unlocked by the subscription, and BattlePassSlot by the premium
/// pass.
/// </summary>
public enum ConsumablePlace { None, DefaultSlot1, DefaultSlot2, DefaultSlot3, SubscriptionSlot, BattlePassSlot }

/// <summary>How a craft at the alchemist has ended: by its time, or because the player paid gold to skip the wait.</summary>
public enum ConsumableCraftFinishMethod { Time, HardCurrency }

[SheetPageRef("Consumables")]
public sealed class ConsumablesData : Entity, IInventoryItemData
{
    public ConsumableType Type { get; init; }

    /// <summary>How much the potion adds to its stat or gain: 0.5 is +50 %.</summary>
    public float Multiplier { get; init; }

    /// <summary>
    /// The status effect, such as "fire", whose damage a potion of the type ElementalDamage raises or one of the type Resist reduces. Empty
    /// for other types.
    /// </summary>
    [JsonProperty("elemental_damage")]
    [SheetColumnName("Elemental Damage")]
    public string EffectType { get; init; } = "";

    /// <summary>How long the potion's effect lasts, in seconds.</summary>
    [JsonProperty("time")]
    [SheetColumnName("Time")]
    public int Duration { get; init; }

    public string Icon { get; init; } = "";
    public Rarity Background { get; init; }
    public required string Name { get; init; }
    public string Description { get; init; } = "";

    [JsonIgnore]
    public bool IsStackable => false;

    [JsonIgnore]
    public LootType LootKind => LootType.Consumable;

    [JsonIgnore]
    public bool IsDismantlable => false;
}
