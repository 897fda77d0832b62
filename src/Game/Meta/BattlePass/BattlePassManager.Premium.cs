namespace Embermoor.Meta.BattlePass;

public sealed partial class BattlePassManager
{
    /// <summary>The product that brings <see cref="OfferLevels"/> levels with the premium pass.</summary>
    public const string LevelsOfferId = "battle_pass_with_levels";

    public const int OfferLevels = 10;

    /// <summary>A pass that was paid while nobody waited for it. If this season has one already, it is kept for the next.</summary>
    public void ApplyDelayedPurchase(string productId) => ProcessBattlePassPurchase(productId, success: true);

    private void ProcessBattlePassPurchase(string productId, bool success)
    {
        if (success)
        {
            Processor.IncreasePremiumPassesAmount();
            Save();
            if (productId == LevelsOfferId)
                OpenLevels(OfferLevels);

            PushEvent(new BoughtHardInStoreEvent(PurchaseCurrencyKind.inapp));
        }

        PushEvent(new BattlePassPurchaseProcessedEvent(success));
    }
}
