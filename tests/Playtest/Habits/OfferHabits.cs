using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.Economy.Rewards.Views;
using Embermoor.Meta.Offers.Views;
using Embermoor.Services.Monetisation.RewardBubble.Views;
using Embermoor.Services.Monetisation.Store.Views;
using Harness;

namespace Playtest.Habits;

/// <summary>Reads an offer, and takes it if it wants it and has the marks.</summary>
internal abstract class OfferHabit<T>(string buyButton) : WindowHabit<T>
{
    public override async Task Run(GameDriver driver, Random random)
    {
        await driver.Wait(1);
        if (!IsThrifty && Wants(driver))
            await Buy(driver);

        if (WindowCatalog.Top is T)
            await driver.CloseTop();
    }

    protected virtual bool Wants(GameDriver driver) => HasSpareMarks;

    private async Task Buy(GameDriver driver)
    {
        await driver.Click(buyButton);
        var checkout = await driver.WaitFor<CheckoutSheet>();
        await driver.Until(() => checkout.WindowFrame.IsOpen, "the checkout takes clicks");
        await driver.Click(driver.Find("CheckoutSheet/Yes") != null ? "CheckoutSheet/Yes" : "CheckoutSheet/No");
        await driver.Until(() => WindowCatalog.Top is T or RewardPopup, "the purchase has ended");
        await driver.Wait(0.5);
    }
}

internal sealed class StarterPackHabit() : OfferHabit<StarterPackWindow>("StarterPackWindow/Buy")
{
    protected override bool Wants(GameDriver driver) => driver.Game.SubscriptionStateManager.HasSubscription;
}

internal sealed class MergePackHabit() : OfferHabit<MergePackWindow>("MergePackWindow/Buy");

internal sealed class SubscriptionHabit() : OfferHabit<SubscriptionWindow>("SubscriptionWindow/Yes")
{
    protected override bool Wants(GameDriver driver) => !driver.Game.SubscriptionStateManager.HasSubscription;
}

/// <summary>Looks behind a button of the HUD once an hour, while it is there.</summary>
internal abstract class HudOfferHabit<T>(string button) : Habit where T : Component
{
    private double _nextLook;

    public override bool IsDue(GameDriver driver, PlayStats stats)
    {
        if (IsThrifty || stats.Minutes < _nextLook || driver.Find(button) == null)
            return false;

        _nextLook = stats.Minutes + 60;
        return true;
    }

    public override async Task Run(GameDriver driver, Random random)
    {
        await driver.Click(button);
        await driver.WaitFor<T>();
    }
}

internal sealed class OfferIconHabit() : HudOfferHabit<StarterPackWindow>("OfferIcon");

internal sealed class SubscriptionButtonHabit() : HudOfferHabit<SubscriptionWindow>("SubscriptionButton");

/// <summary>Catches the bubble if no enemy is near. The others pass, which brings the adaptive offers.</summary>
internal sealed class RewardBubbleHabit : Habit
{
    public override bool IsDue(GameDriver driver, PlayStats stats) => !IsThrifty && driver.Find("RewardBubble/Bubble") != null;

    public override async Task Run(GameDriver driver, Random random)
    {
        if (driver.Find("RewardBubble/Bubble") is not { } bubble)
            return;

        await driver.Click(bubble);
        if (!await driver.TryUntil(() => WindowCatalog.Top is AdvertisementRewardWindow, seconds: 2))
            return;

        await driver.Click("AdvertisementRewardWindow/Yes");
        await driver.TryUntil(() => driver.IsInField, seconds: 15);
    }
}
