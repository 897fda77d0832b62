using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.Meta.Economy;
using Embermoor.Services.Sounds;
using Embermoor.UI.Kit.Buttons;
using Embermoor.UI.Kit.Overlays;
using Keys = Embermoor.Core.Texts.LocalizationKeys.Meta.Heroes;

namespace Embermoor.Meta.Heroes.Views;

/// <summary>The button that buys or claims a hero, and selects him. Hidden if the player owns the hero or can't get him.</summary>
public sealed class HeroBuyButton : Component
{
    [Content(Required = true)] private PriceButton _button = null!;
    [Content(Required = true)] private HeroBuyingErrorController _errors = null!;

    private HeroPriceData _price = null!;
    private bool _isWaiting;

    private static GameCore Game => GameCore.Instance;

    public void Set(string heroId)
    {
        _price = Game.HeroesManager.GetPriceData(heroId);
        Object.Active = !Game.HeroesManager.GetHeroState(heroId)!.IsBought && _price.PriceKind != HeroPriceKind.Unknown;
        if (_price.PriceKind is HeroPriceKind.Soft or HeroPriceKind.Hard)
            _button.SetPrice(_price.PriceKind == HeroPriceKind.Soft ? CurrencyType.Soft : CurrencyType.Hard, _price.InGameCurrencyPrice);
        else if (_price.PriceKind == HeroPriceKind.RealCurrency)
            _button.SetPrice(_price);
        else if (_price.PriceKind == HeroPriceKind.LevelProgress && Game.BattleManager.Progression.Level < _price.OpeningLevel)
            _button.SetLocked(_price.OpeningLevel);
        else
            _button.HidePrice();

        // Whoever pays for a hero wants to play him. Who takes a free one has to know that it changes heroes.
        var isFree = _price.PriceKind is HeroPriceKind.Free or HeroPriceKind.LevelProgress or HeroPriceKind.ChapterProgress;
        _button.Text = Translations.Get(isFree && Game.BattleModeManager.IsFree ? Keys.HireAndSelect : Keys.Hire);
    }

    protected override void OnCreated()
    {
        _button.OnClick += Buy;
        Game.EventManager.SubscribeTo<HeroBoughtEvent>(OnBought);
        Game.EventManager.SubscribeTo<HeroBuyingRefusedEvent>(OnRefused);
    }

    private void Buy()
    {
        if (_isWaiting || _price.PriceKind == HeroPriceKind.RealCurrency && !_errors.CheckStoreIsReady())
            return;

        _isWaiting = true;
        Game.EventManager.PushEvent(new ShowProcessingLoaderEvent(LocalizationKeys.SystemMessage.PurchaseProcessing));
        Game.HeroesManager.TryToBuyHero(_price.ID);
    }

    private void OnBought(HeroBoughtEvent e)
    {
        if (!TryEndWait())
            return;

        AudioController.Instance.PlaySound(UISounds.RarePrizeShow);
        if (_errors.CanChangeHero)
            Game.HeroesManager.SelectHero(e.HeroId);
    }

    private void OnRefused(HeroBuyingRefusedEvent e)
    {
        if (TryEndWait() && e.PriceData != null)
            _errors.ShowRefusal(e.PriceData);
    }

    /// <returns>False if the purchase wasn't started by this button.</returns>
    private bool TryEndWait()
    {
        if (!_isWaiting)
            return false;

        _isWaiting = false;
        Game.EventManager.PushEvent<HideProcessingLoaderEvent>();
        return true;
    }
}
