using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Meta.Economy.Rewards;
using Embermoor.Services.Monetisation.Store;
using Embermoor.Services.Monetisation.Store.Practice;
using Embermoor.UI.Kit.Overlays;

namespace Embermoor.Meta.Shop.Views;

/// <summary>Helps cards that sell through the store: finds old prices, and shows the progress and the result of a purchase.</summary>
public static class StorePurchase
{
    private static GameCore Game => GameCore.Instance;

    /// <summary>
    /// The old price to cross out: the store's price times a factor. Null if the store has no price, or if the result is below 1.
    /// </summary>
    public static string? GetOldPrice(StoreEntity entity, float factor)
    {
        var product = Game.IapManager.GetProduct(entity);
        if (product == null || Math.Round(product.Price * (decimal)factor, 2) is not (>= 1 and var old))
            return null;

        return product.CurrencyCode == LocalStore.NoCurrency
            ? MarksText.Of((int)old, Game.Localization)
            : $"{old:0.00} {product.CurrencyCode}";
    }

    /// <summary>
    /// Starts a purchase in the store. Shows a waiting screen until the store answers, then what was bought. Does nothing if the store
    /// isn't ready.
    /// </summary>
    public static void Run(Action<Action<IapResult, RewardItems?>> buy, Action? onBought = null)
    {
        if (!Game.ShopManager.IsActive)
            return;

        Game.EventManager.PushEvent(new ShowProcessingLoaderEvent(LocalizationKeys.SystemMessage.PurchaseProcessing));
        buy((result, reward) =>
        {
            Game.EventManager.PushEvent<HideProcessingLoaderEvent>();
            if (!result.IsSuccess)
                return;

            onBought?.Invoke();
            Game.EventManager.PushEvent(new RewardPopupEvent(reward));
        });
    }
}
