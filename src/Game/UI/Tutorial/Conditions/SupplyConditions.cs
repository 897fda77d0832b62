using Embermoor.Meta.Consumables;
using Embermoor.Meta.Economy;
using Embermoor.Meta.Shop;
using Embermoor.Meta.Shop.Packs;

namespace Embermoor.UI.Tutorial.Conditions;

public sealed class ConditionCurrencyData : ConditionBaseData
{
    public int CurrencySoft { get; set; }
    public override bool IsNullOrEmpty => CurrencySoft < 1;

    public override bool CheckCondition(ConditionContext context) =>
        context.Get<CurrencyManager>().GetCurrencyAmount(CurrencyType.Soft) >= CurrencySoft;
}

public sealed class ConditionConsumableCollectedData : ConditionBaseData
{
    public bool Enable { get; set; }
    public override bool IsNullOrEmpty => !Enable;

    public override bool CheckCondition(ConditionContext context) => context.Get<ConsumablesStateManager>().HasConsumables;
}

public sealed class ConditionHasEquippedConsumableData : ConditionBaseData
{
    public bool Enable { get; set; }
    public bool IsEquipped { get; set; }
    public override bool IsNullOrEmpty => !Enable;

    public override bool CheckCondition(ConditionContext context) =>
        context.Get<ConsumablesStateManager>().GetEquippedItemInfosList().Count > 0 == IsEquipped;
}

/// <summary>True if the chest is free, or the player has a key for it.</summary>
public sealed class ConditionAvailableForPurchaseChestData : ConditionBaseData
{
    public string ChestId { get; set; } = "";
    public override bool IsNullOrEmpty => ChestId.Length == 0;

    public override bool CheckCondition(ConditionContext context) =>
        context.Get<ShopManager>().PackAvailableForPurchase(context.Get<SpecialPacksDataContainer>().ChestPacks[ChestId]) > 0;
}

public sealed class ConditionHasChestKeyData : ConditionBaseData
{
    public ChestKeyType KeyType { get; set; }

    public override bool CheckCondition(ConditionContext context) => context.Get<ShopManager>().GetChestKeyAmount(KeyType) > 0;
}
