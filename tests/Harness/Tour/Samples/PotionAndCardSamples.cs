using Embermoor.Meta.Consumables.Views;
using Embermoor.Meta.TarotCards.Views;

namespace Harness.Tour.Samples;

internal sealed class PotionPlacingSample : WindowSample<ConsumablesWindow>
{
    public override string State => "Placing";

    public override async Task Open(GameDriver driver)
    {
        await driver.Show(new ConsumablesWindowData());
        await driver.Click("Potion/Equip");
    }

    public override Task Close(GameDriver driver) => driver.Click("Close");
}

internal sealed class TarotSample : WindowSample<TaroCardsLayoutController>
{
    public override Task Open(GameDriver driver) => driver.OpenTarot();
}

internal sealed class TarotReplacingSample : WindowSample<TaroCardsLayoutController>
{
    public override string State => "Replacing";

    public override async Task Open(GameDriver driver)
    {
        var deck = (await driver.OpenTarot()).GetInChildren<TaroCardsDeckView>()!;
        while (!deck.IsReplacing)
        {
            await driver.ClickCard(driver.Game.TaroCardsManager.GetCardsDict(equipped: false).Keys.First());
            await driver.Click("Chosen/Equip");
        }
    }

    public override Task Close(GameDriver driver) => driver.Click("TarotView/Close");
}

internal sealed class TarotLegendSample : WindowSample<TaroCardsLegendView>
{
    public override async Task Open(GameDriver driver)
    {
        await driver.OpenTarot();
        await driver.Click("Legend");
    }
}
