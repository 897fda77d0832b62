using Embermoor.Meta.Shop;
using Embermoor.Meta.Shop.Views;
using Embermoor.Meta.Shop.Views.PremiumChests;
using static Embermoor.Meta.Shop.Views.PremiumChests.PremiumChestOpenManyView;

namespace Harness.Tour.Samples;

/// <summary>What the relic seller shows.</summary>
internal sealed class PremiumShopSample : WindowSample<ShopWindow>
{
    public override string State => "Premium";

    public override Task Open(GameDriver driver)
    {
        // Some cards ask for keys, the others for their price.
        foreach (var key in new[] { ChestKeyType.Cube, ChestKeyType.Pyramid, ChestKeyType.Noble })
            driver.Game.ShopManager.AddChestKey(key, -driver.Game.ShopManager.GetChestKeyAmount(key));
        return driver.Show(new ShopWindowData(ShopType.PremiumChestPack));
    }
}

internal sealed class PremiumChancesSample() : ShopPopUpSample<PremiumChestInfoView>("premium_cube/About");

internal abstract class PremiumOpeningSample(string chest, ChestKeyType key, Step step) : WindowSample<PremiumChestOpenManyView>
{
    public override async Task Open(GameDriver driver)
    {
        driver.Game.ShopManager.AddChestKey(key, 5);
        await driver.Show(new ShopWindowData(ShopType.PremiumChestPack));
        await driver.Click($"{chest}/Many/Buy");
        var view = await driver.WaitFor<PremiumChestOpenManyView>();
        await driver.Until(() => view.CurrentStep == Step.Revealing, "the chest is open");
        if (step == Step.Summary)
            await driver.Click("Skip");
        await driver.Wait(0.5);
    }
}

internal sealed class PremiumSummarySample() : PremiumOpeningSample("premium_noble", ChestKeyType.Noble, Step.Summary);

internal sealed class PremiumItemSample() : PremiumOpeningSample("premium_cube", ChestKeyType.Cube, Step.Revealing)
{
    public override string State => "Item";
}

internal sealed class PremiumCardsSample() : PremiumOpeningSample("premium_pyramid", ChestKeyType.Pyramid, Step.Summary)
{
    public override string State => "Cards";
}
