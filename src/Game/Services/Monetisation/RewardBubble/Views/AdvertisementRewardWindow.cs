using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.Meta.Economy;
using Embermoor.Meta.Inventory.Views;
using Embermoor.Meta.Shop;
using Embermoor.Services.Monetisation.Adverts;
using Embermoor.UI.Kit.Overlays;
using Embermoor.UI.Windows;

namespace Embermoor.Services.Monetisation.RewardBubble.Views;

public sealed record AdvertisementRewardWindowData(TypeReward TypeReward, long CurrencyAmount) : IWindowData
{
    public string WindowName => "AdvertisementRewardWindow";
    public WindowType Type => WindowType.AdvertisementReward;
    public WindowPriority Priority => WindowPriority.Offer;

    /// <summary>The offered reward as an entry for display. Null for a type of reward that the bubble can't pay.</summary>
    public ItemEntry? ToEntry() => TypeReward switch
    {
        TypeReward.Soft => ItemEntry.Of(CurrencyType.Soft, CurrencyAmount),
        TypeReward.Hard => ItemEntry.Of(CurrencyType.Hard, CurrencyAmount),
        TypeReward.Amethyst => ItemEntry.Of(CurrencyType.Amethyst, CurrencyAmount),
        TypeReward.FestivalCurrency => ItemEntry.Of(CurrencyType.FestivalCurrency, CurrencyAmount),
        TypeReward.CommonKey => ItemEntry.Of(ChestKeyType.Old, CurrencyAmount),
        TypeReward.RareKey => ItemEntry.Of(ChestKeyType.Rich, CurrencyAmount),
        _ when AdaptiveRVManager.GetScrollId(TypeReward) is { } id =>
            ItemEntry.Of(GameCore.Instance.ItemsManager.InventoryItemsData[id], CurrencyAmount),
        _ => null,
    };
}

/// <summary>Offers the bubble's reward for watching an advert.</summary>
public sealed class AdvertisementRewardWindow : FramedWindow<AdvertisementRewardWindowData>
{
    [Content(Required = true)] private Image _icon = null!;
    [Content(Required = true)] private Label _amount = null!;
    [Content(Required = true)] private Label _rewardName = null!;
    [Content(Required = true)] private Button _watch = null!;
    [Content(Required = true)] private ErrorController _unavailable = null!;

    private AdvertisementRewardWindowData _offer = null!;
    private bool _isPaid;

    private static GameCore Game => GameCore.Instance;

    protected override void OnCreated()
    {
        base.OnCreated();
        _watch.OnClick += Watch;
    }

    protected override void PrepareForShowing()
    {
        (_offer, _isPaid) = (WindowData!, false);
        base.PrepareForShowing();
    }

    protected override void Refresh()
    {
        var entry = _offer.ToEntry();
        (_icon.Picture, _rewardName.Text) = (entry?.Icon, entry?.Name ?? "");
        _amount.Text = $"x{CurrencyManager.ConvertCurrency(_offer.CurrencyAmount)}";
    }

    // Pushes the refusal however the window is closed, or no further bubble would be shown.
    protected override void PrepareForHiding()
    {
        base.PrepareForHiding();
        if (_isPaid)
            return;

        Report(PlayerActionOnReward.Closed);
        Game.EventManager.PushEvent(new RefuseRvEvent(_offer.TypeReward));
    }

    private void Watch()
    {
        var isAccepted = Game.AdvertisementManager.TryToShowRewarded(
            AdvertisementManager.VideoRewarded, OnAdvertEnded, AdvertisingPlacementType.FreeCurrency,
            _offer.TypeReward, _offer.CurrencyAmount);
        Report(isAccepted ? PlayerActionOnReward.Watched : PlayerActionOnReward.CanNotWatched);
        if (!isAccepted)
            _unavailable.ShowError(Translate(LocalizationKeys.RewardBubble.Unavailable));
    }

    private void OnAdvertEnded(bool isWatched)
    {
        if (!isWatched)
        {
            Game.EventManager.PushEvent(new RefuseRvEvent(_offer.TypeReward));
            return;
        }

        _isPaid = true;
        Game.EventManager.PushEvent<ConsentRvEvent>();
        Game.AdaptiveRVManager.Pay(_offer.TypeReward, _offer.CurrencyAmount);
        if (_offer.TypeReward == TypeReward.Soft)
            Game.EventManager.PushEvent(new AddSoftCurrencyAnimationEvent(_icon.Transform.Position));
        else if (_offer.TypeReward == TypeReward.Hard)
            Game.EventManager.PushEvent(new AddHardCurrencyAnimationEvent(_icon.Transform.Position));

        HideRequest();
    }

    private void Report(PlayerActionOnReward action) =>
        Game.EventManager.PushEvent(new RewardedGameHudEvent(action, _offer.TypeReward, _offer.CurrencyAmount));
}
