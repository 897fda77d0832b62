using Embermoor.Meta.Inventory;
using Embermoor.Meta.Inventory.Views;
using Embermoor.Meta.Inventory.Windows;

namespace Harness;

/// <summary>Uses the inventory and the fusion window as a player does.</summary>
public static class InventoryDriving
{
    private const int MostWheelNotches = 200;

    public static async Task<InventoryWindow> OpenInventory(this GameDriver driver)
    {
        await driver.Click("InventoryButton");
        return await driver.WaitFor<InventoryWindow>();
    }

    /// <summary>Clicks an item's tile in the topmost window. Lists only have tiles near their view, so it may scroll first.</summary>
    public static async Task ClickItem(this GameDriver driver, InventoryItemInfo item)
    {
        await driver.Until(() => driver.Choices().Count > 0, "the window takes input");
        await Frame.Next();

        // A piece that was just equipped is still flying to its place.
        if (item.State is EquipmentState { IsEquiped: true })
            await driver.Wait(0.5);
        for (var notch = 0; FindTile(item) == null; notch++)
        {
            var section = Widgets.AllVisible<SlotContent>().Find(each => each.Items.Any(other => other.State == item.State));
            if (section == null || notch == MostWheelNotches)
                throw new DriverException($"there is no tile for {item.Data.ID}");

            var view = Box.Of(section.GetInParents<ScrollView>()!.Object);
            var items = section.Items.Select(other => other.State).ToList();
            var isBelow = section.GetInChildren<ItemSlot>() is { } shown
                ? items.IndexOf(item.State) > items.IndexOf(shown.Info!.State)
                : Box.Of(section.Object).Centre.Y < view.Centre.Y;
            await driver.Wheel(view.Centre, isBelow ? -3 : 3);
            await driver.Wait(0.4);
        }

        await driver.Click(FindTile(item)!);
    }

    private static Control? FindTile(InventoryItemInfo item) => Widgets.AllVisible<Control>()
        .Find(control => control.Get<ItemSlot>()?.Info?.State == item.State && control.IsUsable && BackKey.Reaches(control));
}
