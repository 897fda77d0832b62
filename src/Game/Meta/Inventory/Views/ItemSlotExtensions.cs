using Embermoor.Engine;
using Embermoor.Meta.Economy;
using Embermoor.Meta.Inventory.Equipment;
using Embermoor.Meta.Shop;
using Embermoor.Resources.Tables;

namespace Embermoor.Meta.Inventory.Views;

/// <summary>The icons of everything that can be owned or won. Null where there is none.</summary>
public static class ItemSlotExtensions
{
    private static AtlasSpritesResource Atlas => Content.Load<AtlasSpritesResource>("InventoryItemsIcons")!;

    /// <summary>
    /// The icon of an item. An entry of the atlas replaces the item's own icon: for all tarot cards, from the epic rarity on, or by the
    /// item's name.
    /// </summary>
    public static VectorImage? GetIconItem(this IInventoryItemData item, AtlasSpritesResource? atlas = null)
    {
        atlas ??= Atlas;
        var specialKey = item switch
        {
            EquipmentData { Kind: EquipmentType.Taro } => "taro_card",
            EquipmentData { Rarity: >= Rarity.Epic } => "Epic_" + item.Name,
            _ => null,
        };
        return atlas.TryGetSpriteById(specialKey, out var icon) || atlas.TryGetSpriteById(item.Name, out icon) ? icon : Load(item.Icon);
    }

    public static VectorImage GetIconCurrency(this CurrencyType type) =>
        Content.Load<CurrencyIcons>("CurrencyIcons")!.Get(type, CurrencyViewPlacement.Default);

    public static VectorImage? GetIconChestKey(this ChestKeyType type) => GetSprite(type.ToString());
    public static VectorImage? GetIconRandomItem(this IRandomItemData set) => Load(set.Icon);
    public static VectorImage? GetIconStat(this Stat stat) => GetSprite($"Stat_{stat}") ?? GetSprite("Stat");

    /// <summary>The portrait of a hero or a skin.</summary>
    public static VectorImage? GetIconHero(string id) => Load($"portrait-{id.Replace('_', '-')}");

    public static VectorImage? GetSprite(string id) => Atlas.TryGetSpriteById(id, out var icon) ? icon : null;

    private static VectorImage? Load(string name) => name.Length > 0 ? Content.Load<VectorImage>(name) : null;
}
