using Embermoor.Core.Balance;
using Embermoor.Meta.Inventory;
using Newtonsoft.Json;

namespace Embermoor.Meta.TarotCards;

/// <summary>The tiers of tarot cards: all rarities except Uncommon, with the same numbers.</summary>
public enum TaroCardRareness
{
    Common = Rarity.Common,
    Rare = Rarity.Rare,
    Epic = Rarity.Epic,
    EnchantedEpic = Rarity.EnchantedEpic,
    Legendary = Rarity.Legendary,
    EnchantedLegendary = Rarity.EnchantedLegendary,
}

/// <summary>The price of upgrading a card of this tier to the tier of the next row.</summary>
[SheetPageRef("TaroUpgrade")]
public sealed class TaroUpgradeData
{
    public TaroCardRareness Rareness { get; init; }

    [JsonProperty("cards_to_upgrade")]
    public int CardsToUpgrade { get; init; }

    public long Cost { get; init; }
}

/// <param name="UpgradeParts">The common cards of its family.</param>
/// <param name="NextUpgradeData">Null at the highest tier.</param>
public sealed record TaroCardItemInfo(
    IReadOnlyList<EquipmentItemInfo> UpgradeParts, TaroUpgradeData? UpgradeData, TaroUpgradeData? NextUpgradeData, bool CanBeUpgraded);
