using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.Meta.Heroes.Views;
using Embermoor.Services.Sounds;
using Embermoor.UI.Kit.Buttons;
using Embermoor.UI.Kit.Overlays;
using Keys = Embermoor.Core.Texts.LocalizationKeys.Meta.Heroes;

namespace Embermoor.Meta.Heroes.Skins;

/// <summary>Shows the button that fits a skin: buy its hero, buy the skin, or wear it.</summary>
public sealed class HeroesSkinsLayoutButtonsController : Component
{
    [Content(Required = true)] private HeroBuyButton _buyHeroButton = null!;
    [Content(Required = true)] private PriceButton _buySkinButton = null!;
    [Content(Required = true)] private PriceButton _selectButton = null!;
    [Content(Required = true)] private HeroBuyingErrorController _errors = null!;

    private SkinData _skin = null!;
    private bool _isWaiting;

    private static GameCore Game => GameCore.Instance;

    public void Setup(SkinData skin)
    {
        _skin = skin;
        var hero = Game.HeroesManager.GetHeroState(skin.TargetHeroId)!;
        var (isSold, isOwned) = (!string.IsNullOrWhiteSpace(skin.DefaultStorePrice), Game.HeroesSkinsManager.IsBought(skin.ID));

        // A skin can be won before its hero, and wearing it must not select a hero who isn't owned.
        _buyHeroButton.Set(hero.Id);
        _buyHeroButton.Object.Active &= !isSold || isOwned;
        _buySkinButton.Object.Active = isSold && !isOwned;
        if (isSold)
            _buySkinButton.SetPrice(skin);

        _selectButton.Object.Active = isOwned && hero.IsBought;
        var isCurrent = hero.Id == Game.HeroesManager.CurrentHero;
        _selectButton.Available = !isCurrent || hero.SelectedSkin != skin.ID;
        _selectButton.Text = Translations.Get(!isCurrent ? Keys.WearAndSelect : _selectButton.Available ? Keys.Wear : Keys.Worn);
    }

    protected override void OnCreated()
    {
        _buySkinButton.OnClick += BuySkin;
        _selectButton.OnClick += TryWear;
        Game.EventManager.SubscribeTo<SkinBoughtEvent>(OnSkinBought);
    }

    private void BuySkin()
    {
        if (_isWaiting || !_errors.CheckIsOwned(_skin.TargetHeroId) || !_errors.CheckStoreIsReady())
            return;

        _isWaiting = true;
        Game.EventManager.PushEvent(new ShowProcessingLoaderEvent(LocalizationKeys.SystemMessage.PurchaseProcessing));
        Game.HeroesSkinsManager.BuySkin(_skin.ID);
    }

    private void OnSkinBought(SkinBoughtEvent e)
    {
        if (!_isWaiting)
            return;

        _isWaiting = false;
        Game.EventManager.PushEvent<HideProcessingLoaderEvent>();
        if (e.IsSuccess)
            TryWear();
    }

    private void TryWear()
    {
        if (!_errors.CheckCanChangeHero())
            return;

        Game.HeroesManager.SelectSkin(_skin.ID, _skin.TargetHeroId);
        Game.HeroesManager.SelectHero(_skin.TargetHeroId);
        AudioController.Instance.PlaySound(UISounds.PrizeShow);
    }
}
