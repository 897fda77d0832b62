using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.BattlePass.Seasons;
using Embermoor.Meta.BattlePass.Views;
using Embermoor.Meta.BattlePass.Views.Sales;
using Embermoor.Meta.BattlePass.Views.Track;
using Embermoor.Meta.Economy;
using Embermoor.Meta.Economy.Rewards.Views;
using Embermoor.Services.Monetisation.Store.Views;
using Embermoor.UI.Kit.Overlays;
using Harness;

namespace Playtest.Habits;

/// <summary>Opens the pass when a reward waits. Now and then it buys the premium track, or a level from spare gold.</summary>
internal sealed class OpenBattlePassHabit : Habit
{
    private const long SpareGold = 500;

    public override bool IsDue(GameDriver driver, PlayStats stats) =>
        driver.Game.BattlePassManager.Processor.HasAvailableRewards && driver.Find("BattlePassButton") != null;

    public override async Task Run(GameDriver driver, Random random)
    {
        await driver.Click("BattlePassButton");
        await driver.WaitFor<BattlePassWindow>();
        await driver.Wait(0.5);
        var isRich = IsThrifty && driver.Game.CurrencyManager.CanSpend(CurrencyType.Hard, SpareGold);
        if (HasSpareMarks && driver.Game.BattlePassManager.IsAvailableForPurchase)
            await BuyPremium(driver);
        else if (isRich && driver.Find("BuyLevels") != null && random.Next(3) == 0)
            await BuyLevel(driver);
    }

    private static async Task BuyLevel(GameDriver driver)
    {
        await driver.Click("BuyLevels");
        await driver.WaitFor<BattlePassBuyLevelView>();
        await driver.Click("Packages/Buy");
    }

    private static async Task BuyPremium(GameDriver driver)
    {
        await driver.Click("Unlock");
        await driver.Click("Plain/Buy");
        await driver.WaitFor<CheckoutSheet>();
        await driver.Wait(1);
        await (driver.Find("Yes") is { IsReachable: true } take ? driver.Click(take) : driver.CloseTop());
        await driver.Until(() => WindowCatalog.Top is BattlePassWindow or BattlePassOffersView or TextPopup, "the store has answered");
    }
}

/// <summary>Takes what waits on the track, one reward after the other, and leaves.</summary>
internal sealed class BattlePassHabit : WindowHabit<BattlePassWindow>
{
    public override async Task Run(GameDriver driver, Random random)
    {
        await driver.Wait(0.8);
        if (WindowCatalog.Top is not BattlePassWindow window)
            return;

        var cells = window.Object.GetAllInChildren<BattlePassRewardView>();
        if (cells.Find(cell => cell.Status == BattlePassRewardStatus.ReadyToTake) is not { } waiting)
        {
            await driver.CloseTop();
            return;
        }

        await driver.Click(waiting.Get<Control>()!);
        await driver.WaitFor<RewardPopup>();
    }
}
