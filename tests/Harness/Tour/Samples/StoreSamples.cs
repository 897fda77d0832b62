using Embermoor.Meta.Shop;
using Embermoor.Services.Monetisation.Adverts.Views;
using Embermoor.Services.Monetisation.Store.Views;

namespace Harness.Tour.Samples;

internal sealed class CheckoutSample : WindowSample<CheckoutSheet>
{
    public override Task Open(GameDriver driver)
    {
        driver.Game.HeroesSkinsManager.BuySkin("warden_solstice");
        return driver.WaitFor<CheckoutSheet>();
    }
}

internal sealed class CheckoutWithTooFewMarksSample : WindowSample<CheckoutSheet>
{
    public override string State => "TooFewMarks";

    public override Task Open(GameDriver driver)
    {
        driver.Game.CoreLogicManager.GetManager<NoAdsManager>()!.BuyNoAdsInAppPurchase("no_ads");
        return driver.WaitFor<CheckoutSheet>();
    }
}

internal sealed class IntermissionSample : WindowSample<IntermissionCard>
{
    public override Task Open(GameDriver driver)
    {
        IntermissionCard.Open(isRewarded: true, onEnded: _ => { });
        return Task.CompletedTask;
    }
}
