using Embermoor.Meta.Economy;
using Embermoor.Meta.Economy.Rewards.Chests;
using Embermoor.Meta.Shop;
using Embermoor.Meta.Shop.Views;
using Embermoor.Meta.Shop.Views.Sections;

namespace Harness.Tour.Samples;

internal sealed class ShopSample : WindowSample<ShopWindow>
{
    public static ShopWindowData Whole => new(Content.Load<ShopButtonSettings>("ShopButtonSettings")!.GetUnlocked(), ShopType.None);

    public override Task Open(GameDriver driver) => driver.Show(Whole);
}

/// <summary>What a new player sees, after he has taken all that is free.</summary>
internal sealed class ChestsOnlyShopSample : WindowSample<ShopWindow>
{
    public override string State => "ChestsOnly";

    public override Task Open(GameDriver driver)
    {
        var now = driver.Game.CoreLogicManager.Time.GetTimestamp();
        driver.Game.ShopManager.SetTimeToOpen("chest_1", now.AddSeconds(20 * 60).Value);
        return driver.Show(new ShopWindowData(ShopType.ChestPack));
    }
}

internal abstract class ShopPopUpSample<T>(string button) : WindowSample<T> where T : ShopInfoViewBase
{
    public override async Task Open(GameDriver driver)
    {
        await driver.Show(ShopSample.Whole);
        await driver.Click(button);
        var popUp = await driver.WaitFor<T>();
        await driver.Until(() => popUp.IsShownNow, "all of it has appeared");
    }
}

internal sealed class ShopConfirmSample() : ShopPopUpSample<ConfirmView>("crystal_pack_3/Buy");
internal sealed class DailyBoxesInfoSample() : ShopPopUpSample<SpecialPackInfoView>("DailyBoxesSection/About");

internal sealed class GoldForBoxesSample : WindowSample<SpecialPackScrollView>
{
    public override async Task Open(GameDriver driver)
    {
        await driver.Show(ShopSample.Whole);
        (await driver.WaitFor<ShopWindow>()).GetInChildren<SpecialPackScrollView>(inactiveToo: true)!.ShowRequest();
    }
}

/// <summary>Ten chests, bought in the shop.</summary>
internal sealed class TenChestsSample : RevealSample<ChestOpenManyView>
{
    public override string State => "TenChests";

    protected override async Task Show(GameDriver driver)
    {
        var price = driver.Game.ShopManager.ChestPackSystem.GetData("chest_3").HardPrice;
        driver.Game.CurrencyManager.AddCurrencyAmount(CurrencyType.Hard, price, source: null);
        await driver.Show(ShopSample.Whole);
        await driver.Click("chest_3/Buy");
    }
}
