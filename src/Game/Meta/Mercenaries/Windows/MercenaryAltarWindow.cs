using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.Economy;
using Embermoor.Meta.Economy.Rewards.Animations;
using Embermoor.Services.Monetisation.Adverts;
using Embermoor.UI.Kit.Buttons;
using Embermoor.UI.Kit.Overlays;
using Embermoor.UI.Windows;

namespace Embermoor.Meta.Mercenaries.Windows;

public sealed record MercenaryAltarWindowData : IWindowData
{
    public string WindowName => "MercenaryAltarWindow";
    public WindowType Type => WindowType.MercenaryAltar;
    public WindowPriority Priority => WindowPriority.Encounter;
}

/// <summary>Pays out what the mercenaries at the altar have gathered, and sells the altar's upgrades.</summary>
public sealed class MercenaryAltarWindow : FramedWindow<MercenaryAltarWindowData>
{
    [Content(Required = true)] private List<MercenaryAltarUpgradeButton> _upgradeButtons = [];
    [Content(Required = true)] private PriceButton _collectButton = null!;
    [Content(Required = true)] private PriceButton _collectForRvButton = null!;
    [Content(Required = true)] private Label _collectedText = null!;
    [Content(Required = true)] private Label _availableAltarPlaces = null!;
    [Content(Required = true)] private ErrorController _noAdvert = null!;

    private MercenaryManager _mercenaries = null!;

    protected override void OnCreated()
    {
        base.OnCreated();
        _mercenaries = GameCore.Instance.MercenaryManager;
        _mercenaries.MercenariesCurrencyValueChanged += RefreshIfOpen;
        _collectButton.OnClick += () => CollectAllReward(forRv: false);
        _collectForRvButton.OnClick += CollectAllRewardForRv;
        foreach (var button in _upgradeButtons)
            button.Upgraded += Refresh;
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        _mercenaries.MercenariesCurrencyValueChanged -= RefreshIfOpen;
    }

    protected override void Refresh()
    {
        var (places, amount) = (_mercenaries.GetAltarRosterValue(), _mercenaries.GetAllAltarMercenariesCollectAmount(forRv: false));
        _availableAltarPlaces.Text = $"{places - _mercenaries.GetAltarAvailablePlaces()}/{places}";
        _collectedText.Text = WithCrystal(amount);
        _collectForRvButton.Text = WithCrystal(_mercenaries.GetAllAltarMercenariesCollectAmount(forRv: true));
        _collectButton.Available = _collectForRvButton.Available = amount > 0;
        foreach (var button in _upgradeButtons)
            button.UpdateButtonView();
    }

    private static string WithCrystal(long amount) => "<sprite name=Crystal> " + CurrencyManager.ConvertCurrency(amount);

    private void RefreshIfOpen()
    {
        if (IsActive)
            Refresh();
    }

    private void CollectAllReward(bool forRv)
    {
        var amount = _mercenaries.GetAllAltarMercenariesCollectAmount(forRv);
        _mercenaries.CollectAllFromAltar(forRv);
        if (!IsActive)
            return;

        CurrencyFlight.Show(CurrencyType.Soft, amount, _collectedText.Transform.Position);
        Refresh();
    }

    private void CollectAllRewardForRv()
    {
        if (!GameCore.Instance.AdvertisementManager.TryToShowRewarded(
            AdvertisementManager.VideoRewarded, OnShown, AdvertisingPlacementType.MercenaryAltar, TypeReward.Unknown, 1))
        {
            _noAdvert.ShowError();
        }

        void OnShown(bool isWatched)
        {
            if (isWatched)
                CollectAllReward(forRv: true);
        }
    }
}
