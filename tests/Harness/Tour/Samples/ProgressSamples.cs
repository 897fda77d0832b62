using Embermoor.Meta.BattlePass.Views;
using Embermoor.Meta.BattlePass.Views.Sales;
using Embermoor.Meta.BattlePass.Views.Track;

namespace Harness.Tour.Samples;

internal sealed class BattlePassBonusSample : WindowSample<BattlePassWindow>
{
    public override string State => "Bonus";

    public override async Task Open(GameDriver driver)
    {
        await driver.Show(new BattlePassWindowData());
        var window = await driver.WaitFor<BattlePassWindow>();
        await driver.Wait(0.1);
        window.GetInChildren<BattlePassTrackView>()!.ScrollTo(int.MaxValue);
        await driver.Wait(0.8);
    }
}

internal sealed class BattlePassSample : WindowSample<BattlePassWindow>
{
    public override Task Open(GameDriver driver) => driver.Show(new BattlePassWindowData());
}

internal sealed class BattlePassBuyLevelSample : WindowSample<BattlePassBuyLevelView>
{
    public override async Task Open(GameDriver driver)
    {
        await driver.Show(new BattlePassWindowData());
        await driver.Click("BuyLevels");
    }
}

internal sealed class BattlePassOffersSample : WindowSample<BattlePassOffersView>
{
    public override async Task Open(GameDriver driver)
    {
        await driver.Show(new BattlePassWindowData());
        await driver.Click("Unlock");
    }
}

internal sealed class BattlePassEquipmentInfoSample : WindowSample<BattlePassEquipmentInfoView>
{
    public override async Task Open(GameDriver driver)
    {
        await driver.Show(new BattlePassWindowData());
        var window = await driver.WaitFor<BattlePassWindow>();
        var item = driver.Game.ItemsManager.GetItemDataById("crossbow_rare")!;
        window.GetInChildren<BattlePassEquipmentInfoView>(inactiveToo: true)!.SetupAndShow(item);
    }
}
