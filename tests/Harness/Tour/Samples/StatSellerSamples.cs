using Embermoor.Battle.Logic.Upgrades;
using Embermoor.Meta.Economy;
using Embermoor.Meta.Inventory;
using Embermoor.Meta.Inventory.Equipment;
using Embermoor.Meta.StatSellers;

namespace Harness.Tour.Samples;

internal abstract class StatSellerSample(string person) : WindowSample<UpgradeStatsWindow>
{
    private ShopController Seller => Content.Load<ShopController>(person)!;

    public override Task Open(GameDriver driver) => driver.Show(new UpgradeStatsWindowData(Seller.UpgradeTypes, Seller.Type));
}

/// <summary>With a stat that waits for the hero's level, and a weapon whose factor needs a further sentence.</summary>
internal sealed class ArmourerSample() : StatSellerSample("ArmourerPerson")
{
    protected override void Prepare(GameCore game)
    {
        var upgrades = game.UpgradeStatsManager;
        while (!upgrades.IsNeedHeroLevel(UpgradeType.Attack) && upgrades.GetCurrentStatsData(UpgradeType.Attack) is { } next)
        {
            game.CurrencyManager.AddCurrencyAmount(CurrencyType.Soft, next.Cost, source: null);
            upgrades.UpgradeStatsLevel(UpgradeType.Attack);
        }

        if (game.CharacteristicsManager.ItemDamageModifier != 1)
            return;

        var (inventory, rifle) = (game.InventoryManager, game.ItemsManager.InventoryItemsData["winchester_rifle_legendary"]);
        game.EquipmentManager.Unequip(EquipmentPlace.Weapon);
        game.EquipmentManager.Equip(
            inventory.CreateEquipmentItemInfo(inventory.AddEquipment((EquipmentData)rifle, 1)), EquipmentPlace.Weapon);
    }
}

internal sealed class MarksmanSample() : StatSellerSample("MarksmanPerson")
{
    public override string State => "Marksman";
}

internal sealed class WarderSample() : StatSellerSample("WarderPerson")
{
    public override string State => "Warder";
}
