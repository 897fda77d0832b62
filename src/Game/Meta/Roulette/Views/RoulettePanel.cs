using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.Meta.Economy;
using Embermoor.Meta.Economy.Rewards;
using Embermoor.Meta.Inventory;
using Embermoor.Services.Sounds;
using Embermoor.UI.Kit;
using Embermoor.UI.Kit.Buttons;
using Embermoor.UI.Kit.Wheels;

namespace Embermoor.Meta.Roulette.Views;

/// <summary>The gambler's wheel and its buttons. It plays back a roll that the manager has decided and paid.</summary>
public sealed class RoulettePanel : Component
{
    private const double ButtonsFadeSeconds = 0.5, SecondsAfterAdvert = 1, SecondsAfterUpgrade = 1, SecondsBetweenUpdates = 1;

    [Content(Required = true)] private SpinningWheel _wheel = null!;
    [Content(Required = true)] private List<RouletteWheelView> _views = [];
    [Content(Required = true)] private PriceButton _softButton = null!;
    [Content(Required = true)] private Button _adsButton = null!;
    [Content(Required = true)] private Label _remainingTime = null!;

    /// <summary>The buttons, which are hidden while the wheel turns.</summary>
    [Content(Required = true)] private Transform _controls = null!;

    private bool _isRolling;

    public event Action<RewardItems>? OnRewardTook;
    public event Action<bool>? RollingChanged;

    public IReadOnlyList<RouletteWheelView> Views => _views;

    private static RouletteManager Roulette => GameCore.Instance.RouletteManager;
    private List<RouletteSlotData> Slots => _views.ConvertAll(view => view.RouletteSlot);

    public void UpdateView()
    {
        if (_isRolling)
            return;

        UpdateOffer();
        ShowRarity(Rarity.Common);
    }

    protected override void OnCreated()
    {
        _softButton.OnClick += TryStartBySoft;
        _adsButton.OnClick += TryStartByAds;
        new Sequence(this).Insert(SecondsBetweenUpdates, UpdateOffer).Loop();
    }

    private void UpdateOffer()
    {
        Roulette.TryUpdateState();
        _adsButton.Interactable = Roulette.HasAdSpin;
        _softButton.SetPrice(CurrencyType.Soft, Roulette.GetSoftSpinPrice());
        var left = Roulette.RemainingTime;
        _remainingTime.Text = Translations.Get(LocalizationKeys.Roulette.ResetsIn, (int)left.TotalHours, left.Minutes);
    }

    private void ShowRarity(Rarity rarity)
    {
        foreach (var view in _views)
            view.UpdateView(view.RouletteSlot.IsUpgrade ? RouletteManager.GetNextRarity(rarity) : rarity);
    }

    private void TryStartBySoft()
    {
        if (!_isRolling && Roulette.TryToSoftSpin(Slots) is { } roll)
            PlayAsync(roll, delay: 0).Forget(this);
    }

    private void TryStartByAds()
    {
        if (_isRolling)
            return;

        Roulette.AdSpin(Slots, roll =>
        {
            if (!IsDestroyed)
                PlayAsync(roll, SecondsAfterAdvert).Forget(this);
        });
    }

    private async Task PlayAsync(RouletteRoll roll, double delay)
    {
        SetRolling(true);
        await Frame.Delay(delay, Clock.Real, UntilDestroyed);
        using (new InputBlock())
        {
            var rarity = Rarity.Common;
            foreach (var view in roll.Stops.Select(index => _views[index]))
            {
                await _wheel.SpinTo(view);
                await view.PlayBackgroundFlicker();
                if (!view.RouletteSlot.IsUpgrade)
                    break;

                ShowRarity(rarity = RouletteManager.GetNextRarity(rarity));
                AudioController.Instance.PlaySound(UISounds.TalentUpgrade);
                await Frame.Delay(SecondsAfterUpgrade, Clock.Real, UntilDestroyed);
            }
        }

        if (IsDestroyed)
            return;

        SetRolling(false);
        UpdateView();
        AudioController.Instance.PlaySound(UISounds.NpcAcept);
        OnRewardTook?.Invoke(roll.Reward);
    }

    private void SetRolling(bool isRolling)
    {
        _isRolling = isRolling;
        _controls.ScaleTo(isRolling ? 0 : 1, isRolling ? ButtonsFadeSeconds : 0).Ease(Ease.BackIn);
        RollingChanged?.Invoke(isRolling);
    }
}
