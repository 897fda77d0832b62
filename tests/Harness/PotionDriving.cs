using Embermoor.Meta.Consumables;
using Embermoor.Meta.Consumables.Views;

namespace Harness;

/// <summary>Uses the pouch and its window as a player does.</summary>
public static class PotionDriving
{
    public static async Task<ConsumablesWindow> OpenPotions(this GameDriver driver)
    {
        await driver.Click("Pouch");
        return await driver.WaitFor<ConsumablesWindow>();
    }

    /// <summary>Presses the pouch, and lets go over a place of the belt or so far to its right.</summary>
    public static Task DragFromPouch(this GameDriver driver, string place, float overshoot = 0)
    {
        var (from, to) = (Box.Of(driver.Find("Pouch")!.Object).Centre, Box.Of(driver.Find(place)!.Object).Centre);
        return driver.Drag(from, to with { X = to.X + overshoot }, frames: 30);
    }

    /// <summary>In the pouch or on the belt.</summary>
    public static async Task ClickPotion(this GameDriver driver, ConsumableItemInfo potion)
    {
        await driver.Until(() => Find() != null, $"{potion.Data.ID} is shown");
        await driver.Click(Find()!.GetInChildren<Button>()!);

        ConsumableItemSlotButton? Find() =>
            Widgets.AllVisible<ConsumableItemSlotButton>().Find(slot => slot.UniqueID == potion.State.UniqueID);
    }

    public static async Task PutOnBelt(this GameDriver driver, ConsumableItemInfo potion, ConsumablePlace place)
    {
        await driver.ClickPotion(potion);
        await driver.Click("Potion/Equip");
        await driver.Click($"{Scenes.FindAll<ConsumableItemSlotButton>().Find(slot => slot.Placement == place)!.Object.Name}/Tile");
        await driver.Until(() => potion.State.Placement == place, $"{potion.Data.ID} is on the belt");
    }
}
