using Embermoor.Core.Balance;

namespace Embermoor.Meta.Inventory;

public enum LootType { Material, Equipment, Consumable, AlchemyRecipe, AlchemyMaterial }

/// <summary>The definition of anything a player can own.</summary>
public interface IInventoryItemData : IEntity
{
    /// <summary>Key of the name's text; also the name of the picture on a tile.</summary>
    string Name { get; }

    string Icon { get; }
    string Description { get; }
    bool IsStackable { get; }
    LootType LootKind { get; }
    bool IsDismantlable { get; }
}

/// <summary>A set that gives one of its items by weight. Its id can stand in rewards in place of an item's.</summary>
public interface IRandomItemData : IEntity
{
    string Icon { get; }
    bool IsMaterial { get; }

    /// <summary>The items of the set, one of which is chosen at random: item id → weight.</summary>
    IReadOnlyDictionary<string, float> Items { get; }
}
