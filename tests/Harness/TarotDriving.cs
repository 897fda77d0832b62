using Embermoor.Meta.Inventory;
using Embermoor.Meta.TarotCards.Views;

namespace Harness;

/// <summary>The way through the inventory's page of tarot cards.</summary>
public static class TarotDriving
{
    public static async Task<TaroCardsLayoutController> OpenTarot(this GameDriver driver)
    {
        await driver.OpenInventory();
        await driver.Click("Pages/Tarot");
        return await driver.WaitFor<TaroCardsLayoutController>();
    }

    /// <summary>In the deck or in the collection.</summary>
    public static async Task ClickCard(this GameDriver driver, EquipmentItemInfo card)
    {
        await driver.Until(() => Find() != null, $"{card.Data.ID} is shown");
        await driver.Click(Find()!.Button);
        await Frame.Next();

        TaroCardSelectionButton? Find() =>
            Widgets.AllVisible<TaroCardSelectionButton>().Find(button => button.Card?.Item.State == card.State);
    }
}
