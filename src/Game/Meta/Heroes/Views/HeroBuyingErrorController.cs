using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.Modes;
using Embermoor.UI.Kit.Overlays;
using Keys = Embermoor.Core.Texts.LocalizationKeys.Meta.Heroes;

namespace Embermoor.Meta.Heroes.Views;

/// <summary>Shows an error message that says why a hero or a skin can't be bought or selected now.</summary>
public sealed class HeroBuyingErrorController : Component
{
    /// <summary>
    /// Whether another hero or skin can be selected now. Not during a dungeon or the waves, since the change reloads the battle and would
    /// end them.
    /// </summary>
    public bool CanChangeHero => IsLive && GameCore.Instance.BattleModeManager.Running == BattleModes.None;

    public bool CheckCanChangeHero() => Check(CanChangeHero, Keys.NotNow);
    public bool CheckStoreIsReady() => Check(GameCore.Instance.ShopManager.IsActive, Keys.StoreClosed);
    public bool CheckIsOwned(string heroId) => Check(GameCore.Instance.HeroesManager.GetHeroState(heroId)!.IsBought, Keys.HeroFirst);

    public void ShowRefusal(HeroPriceData price)
    {
        switch (price.PriceKind)
        {
            case HeroPriceKind.ChapterProgress:
                Show(Keys.NeedsStage, "", price.OpeningStage);
                break;
            case HeroPriceKind.LevelProgress:
                Show(Keys.NeedsLevel, price.OpeningLevel);
                break;
            case HeroPriceKind.Soft or HeroPriceKind.Hard:
                Show(price.PriceKind == HeroPriceKind.Soft ? Keys.NeedsCrystals : Keys.NeedsGold);
                break;
        }
    }

    private bool Check(bool isAllowed, string reasonKey)
    {
        if (!isAllowed)
            Show(reasonKey);
        return isAllowed;
    }

    private void Show(string key, params ReadOnlySpan<object?> arguments) =>
        Get<ErrorController>()!.ShowError(Translations.Get(key, arguments));
}
