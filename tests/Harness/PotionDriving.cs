using Embermoor.Meta.Consumables;
using Embermoor.Meta.Consumables.Views;

namespace Harness;

/// <summary>Uses the potions' window as a player does.</summary>
public static class PotionDriving
{
    public static async Task<ConsumablesWindow> OpenPotions(this GameDriver driver)
    {
        await driver.Click("Pouch");
        return await driver.WaitFor<ConsumablesWindow>();
    }

    /// <summary>In the pouch or on the belt.</summary>
    public static async Task ClickPotion(this GameDriver driver, ConsumableItemInfo potion)
    {
        await driver.Until(() => Find() != null, $"{potion.Data.ID} is shown");
        await driver.Click(Find()!.GetInChildren<Button>()!);

        ConsumableItemSlotButton? Find() => Widgets.AllVisible<ConsumableItemSlotButton>().Find(slot => slot.UniqueID == potion.State.UniqueID);
    }

    public static async Task PutOnBelt(this GameDriver driver, ConsumableItemInfo potion, ConsumablePlace place)
    {
        await driver.ClickPotion(potion);
        await driver.Click("Potion/Equip");
        await driver.Click($"Place{(int)place}/Tile");
        await driver.Until(() => potion.State.Placement == place, $"{potion.Data.ID} is on the belt");
    }
}
