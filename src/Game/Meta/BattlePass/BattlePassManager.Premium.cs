using System.Diagnostics.CodeAnalysis;
using Embermoor.Meta.Economy;
using Embermoor.Meta.Shop;
using Embermoor.Services.Monetisation.Store;

namespace Embermoor.Meta.BattlePass;

public sealed partial class BattlePassManager : IProductSource
{
    /// <summary>The product that brings <see cref="OfferLevels"/> levels with the premium pass.</summary>
    public const string LevelsOfferId = "battle_pass_with_levels";

    public const int OfferLevels = 10;

    /// <summary>The track has room for all of its levels.</summary>
    public bool IsLevelsOfferAvailable => IsAvailableForPurchase && Processor.LevelsLeft >= OfferLevels;

    public IReadOnlyCollection<StoreEntity> GetStoreEntities() => products.BattlePassPacks;

    public bool TryGetStoreEntityByID(string id, [NotNullWhen(true)] out BattlePassStoreEntity? product) =>
        products.BattlePassPacks.TryGetValue(id, out product);

    /// <summary>The running season's premium pass.</summary>
    public bool TryToGetStoreEntity([NotNullWhen(true)] out BattlePassStoreEntity? product) =>
        TryGetStoreEntityByID(Processor.ActiveSeason?.InAppId ?? "", out product);

    public void BuyPremium() => BuyPremiumById(Processor.ActiveSeason?.InAppId ?? "");

    /// <summary>Always ends in a <see cref="BattlePassPurchaseProcessedEvent"/>, even when there is nothing to buy.</summary>
    public void BuyPremiumById(string productId)
    {
        var isAvailable = productId == LevelsOfferId ? IsLevelsOfferAvailable : IsAvailableForPurchase;
        if (isAvailable && TryGetStoreEntityByID(productId, out var product))
            shop.Value!.TryToBuyBattlePass(product, (_, success, _) => ProcessBattlePassPurchase(productId, success));
        else
            ProcessBattlePassPurchase(productId, success: false);
    }

    /// <summary>A pass that was paid while nobody waited for it. If this season has one already, it is kept for the next.</summary>
    public void ApplyDelayedPurchase(string productId)
    {
        if (TryGetStoreEntityByID(productId, out _))
            ProcessBattlePassPurchase(productId, success: true);
    }

    private void ProcessBattlePassPurchase(string productId, bool success)
    {
        if (success)
        {
            Processor.IncreasePremiumPassesAmount();
            if (productId == LevelsOfferId && !IsActive)
                Processor.OweLevels(OfferLevels);
            else if (productId == LevelsOfferId)
                OpenLevels(OfferLevels);

            Save();

            PushEvent(new BoughtHardInStoreEvent(PurchaseCurrencyKind.inapp));
        }

        PushEvent(new BattlePassPurchaseProcessedEvent(success));
    }
}
