using Embermoor.Core.Startup;
using Embermoor.Meta.Shop;
using Embermoor.Meta.Shop.Packs;
using Embermoor.Meta.Shop.Views;
using Embermoor.Meta.Shop.Views.PremiumChests;
using Harness;
using static Embermoor.Meta.Shop.Views.PremiumChests.PremiumChestOpenManyView;

namespace Playtest.Habits;

/// <summary>Takes its keys to the relic seller. In the shop it also spends spare gold on his chests now and then.</summary>
internal sealed class PremiumChestHabit : HubErrandHabit<ShopWindow>
{
    private const double ChanceOfGold = 0.4, ChanceOfLooking = 0.3;

    protected override string Person => "RelicSeller";

    private static ShopManager Shop => GameCore.Instance.ShopManager;
    private static IEnumerable<PremiumChestPackData> Singles =>
        Shop.PremiumChestPackSystem.Packs.Values.Where(chest => chest.MultipleBuysCount == 1);

    /// <summary>The shop is open, with the premium chests on its page.</summary>
    public static async Task OpenWanted(GameDriver driver, Random random, long spareGold)
    {
        if (random.NextDouble() < ChanceOfLooking)
        {
            await driver.Click("premium_cube/About");
            var chances = await driver.WaitFor<PremiumChestInfoView>();
            await driver.Until(() => chances.IsShownNow, "the chances have appeared");
            await driver.CloseTop();
        }

        foreach (var chest in Singles)
        {
            while (Shop.CanBuyPremiumChestPackForKey(chest))
                await Open(driver, random, $"{chest.ID}/{(HasKeysForMany(chest) ? "Many" : "One")}/Buy");
        }

        var affordable = Singles.Where(chest => chest.HardPrice <= spareGold).ToList();
        if (affordable.Count > 0 && random.NextDouble() < ChanceOfGold)
            await Open(driver, random, $"{affordable[random.Next(affordable.Count)].ID}/One/Buy");
    }

    protected override bool HasErrand(GameCore game) => Singles.Any(Shop.CanBuyPremiumChestPackForKey);
    protected override Task DoErrand(GameDriver driver, ShopWindow window, Random random) => OpenWanted(driver, random, spareGold: 0);

    private static bool HasKeysForMany(PremiumChestPackData single) => Shop.PremiumChestPackSystem.Packs.Values
        .Any(chest => chest != single && chest.Key == single.Key && Shop.CanBuyPremiumChestPackForKey(chest));

    private static async Task Open(GameDriver driver, Random random, string button)
    {
        await ShopHabit.ClickPrice(driver, button);
        var view = await driver.WaitFor<PremiumChestOpenManyView>();
        await driver.Until(() => view.CurrentStep != Step.Opening, $"{button} opens");
        while (view.CurrentStep == Step.Revealing)
        {
            // A single item can't be skipped.
            var skips = random.Next(4) == 0 && driver.Find("PremiumOpening/Skip") != null;
            await driver.Click(skips ? "PremiumOpening/Skip" : "PremiumOpening/Next");
        }

        await driver.Click("PremiumOpening/Continue");
    }
}
