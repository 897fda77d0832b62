using Embermoor.Core.SceneScripts;
using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.Meta.Shop;
using Embermoor.UI.Kit.Buttons;
using Embermoor.UI.Kit.Counters;
using Embermoor.UI.Kit.Overlays;

namespace Embermoor.Meta.BattlePass.Views.Sales;

/// <summary>A card that sells one of the battle pass's store products.</summary>
public class BattlePassPremiumBuyingPopupController : Component
{
    [Content(Required = true)] private PriceButton _buyingButton = null!;
    [Content] private Label? _valueLabel = null;

    /// <summary>The id of the store product, such as "battle_pass_with_levels". Null for the running season's premium pass.</summary>
    [Content] private string? _productId = null;

    private bool _isBuying;

    protected static BattlePassManager Pass => GameCore.Instance.BattlePassManager;

    protected BattlePassStoreEntity? Product =>
        Pass.TryGetStoreEntityByID(_productId ?? Pass.Processor.ActiveSeason?.InAppId ?? "", out var product) ? product : null;

    protected static ShopManager Shop => GameCore.Instance.ShopManager;

    protected override void OnCreated()
    {
        _buyingButton.OnClick += Buy;
        Shop.OnPricesUpdated += Setup;
        GameCore.Instance.EventManager.SubscribeTo<BattlePassPurchaseProcessedEvent>(OnPurchaseProcessed);
    }

    protected override void OnEnabled() => Setup();

    protected override void OnDestroyed()
    {
        if (Application.IsQuitting)
            return;

        Shop.OnPricesUpdated -= Setup;
        HideLoader();
    }

    protected virtual void Setup()
    {
        if (Product is not { } product)
            return;

        _buyingButton.SetPrice(product);
        _valueLabel?.Text = Translations.Get(LocalizationKeys.BattlePass.Value, product.ValueBadge);
    }

    private void Buy()
    {
        if (_isBuying || !Shop.IsActive)
            return;

        _isBuying = true;
        GameCore.Instance.EventManager.PushEvent(new ShowProcessingLoaderEvent(LocalizationKeys.BattlePass.Processing));
        Pass.BuyPremiumById(Product?.ID ?? "");
    }

    private void OnPurchaseProcessed(BattlePassPurchaseProcessedEvent e)
    {
        if (_isBuying && e.Successful)
            GameCore.Instance.EventManager.PushEvent(new TextPopupEvent(LocalizationKeys.BattlePass.Pass, LocalizationKeys.BattlePass.Bought));

        HideLoader();
        Setup();
    }

    private void HideLoader()
    {
        if (_isBuying)
            GameCore.Instance.EventManager.PushEvent<HideProcessingLoaderEvent>();

        _isBuying = false;
    }
}

/// <summary>The card in the shop that sells the premium pass. Hidden while there is no season whose pass can be bought.</summary>
public sealed class BattlePassPremiumBuyingShopPopupController : BattlePassPremiumBuyingPopupController
{
    [Content(Required = true)] private TimerText _timeLeft = null!;

    protected override void OnCreated()
    {
        base.OnCreated();
        GameCore.Instance.EventManager.SubscribeTo<BattlePassStartedEvent>(OnSeasonChanged);
        GameCore.Instance.EventManager.SubscribeTo<BattlePassFinishedEvent>(OnSeasonChanged);
    }

    protected override void Setup()
    {
        base.Setup();
        _timeLeft.Set(Pass.GetTimeLeft());
        Object.SetHidden(this, !Pass.IsAvailableForPurchase || Product is not { } product || Shop.GetCost(product) == "");
    }

    private void OnSeasonChanged<T>(T e) => Setup();
}
