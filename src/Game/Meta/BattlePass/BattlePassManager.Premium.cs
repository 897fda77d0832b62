using System.Diagnostics.CodeAnalysis;
using Embermoor.Meta.Economy;
using Embermoor.Meta.Shop;
using Embermoor.Services.Monetisation.Store;

namespace Embermoor.Meta.BattlePass;

public sealed partial class BattlePassManager : IProductSource
{
    /// <summary>The id of the store product that brings the premium pass with <see cref="OfferLevels"/> levels.</summary>
    public const string LevelsOfferId = "battle_pass_with_levels";

    public const int OfferLevels = 10;

    /// <summary>Whether the premium pass with levels can be bought. The track must have room for all of its levels.</summary>
    public bool IsLevelsOfferAvailable => IsAvailableForPurchase && Processor.LevelsLeft >= OfferLevels;

    public IReadOnlyCollection<StoreEntity> GetStoreEntities() => products.BattlePassPacks;

    public bool TryGetStoreEntityByID(string id, [NotNullWhen(true)] out BattlePassStoreEntity? product) =>
        products.BattlePassPacks.TryGetValue(id, out product);

    /// <summary>Finds the store product of the running season's premium pass.</summary>
    public bool TryToGetStoreEntity([NotNullWhen(true)] out BattlePassStoreEntity? product) =>
        TryGetStoreEntityByID(Processor.ActiveSeason?.InAppId ?? "", out product);

    public void BuyPremium() => BuyPremiumById(Processor.ActiveSeason?.InAppId ?? "");

    /// <summary>
    /// Buys a premium pass through the store. Always ends with a <see cref="BattlePassPurchaseProcessedEvent"/>, even if nothing can be
    /// bought.
    /// </summary>
    public void BuyPremiumById(string productId)
    {
        var isAvailable = productId == LevelsOfferId ? IsLevelsOfferAvailable : IsAvailableForPurchase;
        if (isAvailable && TryGetStoreEntityByID(productId, out var product))
            shop.Value!.TryToBuyBattlePass(product, (_, success, _) => ProcessBattlePassPurchase(productId, success));
        else
            ProcessBattlePassPurchase(productId, success: false);
    }

    /// <summary>
    /// Grants a pass that was paid before a crash or a restart. If the player has this season's pass already, it is kept for the next
    /// season.
    /// </summary>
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
