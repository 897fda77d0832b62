using Embermoor.Battle.World.Stage;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.Alchemy;
using Embermoor.Meta.Alchemy.Views;
using Embermoor.Meta.Economy;
using Embermoor.Meta.Merchants.Views;
using Embermoor.Modes.Lands;
using Game.Tests.Modes;
using Game.Tests.UI;
using Harness;

namespace Game.Tests.Meta.Merchants;

public sealed class MerchantTests
{
    private static GameCore Core => GameCore.Instance;
    private static long Crystals => Core.CurrencyManager.GetCurrencyAmount(CurrencyType.Soft);
    private static Spot Place => PlaceOf("Alchemist");
    private static Spot PlaceOf(string person) => Scenes.FindAll<Spot>().Single(spot => spot.Name == person);
    private static PlayerTrigger? Zone => Place.Object.GetAllInChildren<WindowByPlayerTrigger>().Find(zone => zone.IsLive);

    [Fact]
    public void A_shadow_comes_two_levels_early_is_paid_once_and_stays_a_merchant_in_every_hub()
    {
        using var host = new HeadlessHost();
        var (driver, merchants) = (new GameDriver(), host.StartGame().ShopSpawnsManager);
        host.RunSeconds(2.5);
        Core.CurrencyManager.Cheat_ResetCurrencyAmount(CurrencyType.Soft);
        Core.CurrencyManager.AddCurrencyAmount(CurrencyType.Soft, 3999, null);
        var marksman = PlaceOf("Marksman");
        Lands.ReachLevel(9);
        Assert.Empty(KitRig.Texts(marksman));
        Lands.ReachLevel(10);
        Assert.Equal(["Marksman", "Level 12"], KitRig.Texts(marksman));
        Assert.False(merchants.TryToBuy("marksman"));

        // A sign at his stall speaks for the alchemist until then.
        var sign = Scenes.FindAll<Label>().Single(label => label.Text == "Alchemist");
        Lands.ReachLevel(18);
        Assert.False(sign.IsLive);
        Assert.IsType<ShopSpawnWindowTrigger>(Zone);
        Assert.Equal(["Alchemist", "3000"], KitRig.Texts(Place));
        host.RunSeconds(1);
        host.Wait(driver.CloseAll());
        host.PutHero(Place.Transform.Position);
        host.Wait(driver.Click("Merchant/Buy"));
        host.RunSeconds(1.5);
        Assert.Null(WindowCatalog.Top);
        host.Wait(driver.WaitFor<AlchemyWindow>());
        host.Wait(driver.CloseAll());
        Assert.False(merchants.TryToBuy("marksman"));
        Assert.Equal(999, Crystals);

        Core.CurrencyManager.AddCurrencyAmount(CurrencyType.Soft, 9001, null);
        Assert.False(merchants.TryToBuy("alchemist"));
        Assert.Equal(10_000, Crystals);

        host.TravelTo(2);
        Assert.IsType<CraftsmanTrigger>(Zone);
    }
}
