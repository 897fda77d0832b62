using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.Economy;
using Embermoor.Meta.Shop;
using Embermoor.UI.Kit.Buttons;
using Embermoor.UI.Kit.Counters;
using Embermoor.UI.Windows;

namespace Embermoor.Modes.LocationMap.Windows;

/// <summary>Offers wishbones to a player who can't pay for a teleport. Closes as soon as he has got some.</summary>
public sealed class MapOfferView : FramedPopUp
{
    [Content(Required = true)] private Label _reward = null!;
    [Content(Required = true)] private Label _balance = null!;
    [Content(Required = true)] private PriceButton _yes = null!;

    private static LocationMapManager Map => GameCore.Instance.LocationMapManager;

    protected override void OnCreated()
    {
        base.OnCreated();
        _yes.ClicksWhenPoor = true;
        _yes.OnClick += Accept;
        var wallet = GameCore.Instance.CurrencyManager;
        wallet.CurrencyAmountChanged += OnBalanceChanged;
        Own(R3.Disposable.Create(() => wallet.CurrencyAmountChanged -= OnBalanceChanged));
    }

    protected override void Refresh()
    {
        _reward.Text = Amounts.Format(Map.Offer.RewardValue);
        _balance.Text = Amounts.Format(Map.Balance);
        _yes.SetPrice(Map.Offer.CostCurrency, Map.Offer.CostValue);
    }

    private void Accept()
    {
        if (Map.TryBuyOffer())
            return;

        var events = GameCore.Instance.EventManager;
        events.PushEvent<HideActiveBattleWindowEvent>();
        events.PushEvent(new BattleShowWindowEvent(new ShopWindowData(ShopType.CoinPack)));
    }

    private void OnBalanceChanged(CurrencyType currency)
    {
        if (currency == LocationMapManager.Currency && IsRequested)
            HideRequest();
    }
}
