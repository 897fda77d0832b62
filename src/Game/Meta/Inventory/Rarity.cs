namespace Embermoor.Meta.Inventory;

public enum Rarity { Common, Uncommon, Rare, Epic, EnchantedEpic, Legendary, EnchantedLegendary }
