using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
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
    /// <summary>Names the journey that the player can't pay.</summary>
    [Content(Required = true)] private Label _journey = null!;
    [Content(Required = true)] private Label _cost = null!;
    [Content(Required = true)] private Label _balance = null!;
    [Content(Required = true)] private PriceButton _yes = null!;

    private static LocationMapManager Map => GameCore.Instance.LocationMapManager;

    private MapJourney? _wanted;

    public void Show(MapJourney journey)
    {
        _wanted = journey;
        ShowRequest();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        _yes.OnClick += Accept;
        var wallet = GameCore.Instance.CurrencyManager;
        wallet.CurrencyAmountChanged += OnBalanceChanged;
        Own(R3.Disposable.Create(() => wallet.CurrencyAmountChanged -= OnBalanceChanged));
    }

    protected override void Refresh()
    {
        (_journey.Text, _cost.Text) = (_wanted?.Goal ?? "", $"<color=Loss>{Amounts.Format(_wanted?.Cost ?? 0)}</color>");
        _balance.Text = Amounts.Format(Map.Balance);
        _yes.Text = Translate(LocalizationKeys.Map.Buy, Map.Offer.RewardValue);
        // Who has too little gold is led to the store, if that is open yet.
        _yes.ClicksWhenPoor = GameCore.Instance.ShowAdvertisingManager.IsStoreOpen;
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
