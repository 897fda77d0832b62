using Embermoor.Meta.Inventory;

namespace Embermoor.Meta.TarotCards;

public readonly record struct TaroCardCollectedEvent(string Id) : IEvent;
public readonly record struct TaroCardEquippedEvent(string Id) : IEvent;
public readonly record struct TaroCardUpgradedEvent(string Id, Rarity ToRarity) : IEvent;

public readonly record struct TaroCardEnhancementRequestedEvent(
    EquipmentItemInfo CardInfo, IReadOnlyList<EquipmentItemInfo> CommonCardsList, TaroUpgradeData UpgradeData,
    TaroCardRareness NextRareness) : IEvent;
