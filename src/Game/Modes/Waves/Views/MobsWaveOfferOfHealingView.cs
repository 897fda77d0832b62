using Embermoor.Battle.World;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.Shop;
using Embermoor.Services.Monetisation.Adverts;
using Embermoor.UI.Kit.Buttons;
using Embermoor.UI.Kit.Counters;

namespace Embermoor.Modes.Waves.Views;

/// <summary>Shown before the next group of waves. Offers full health for watching an advert, unless the hero is unhurt.</summary>
public sealed class MobsWaveOfferOfHealingView : MobsWaveScreenView
{
    [Content(Required = true)] private PriceButton _healButton = null!;
    [Content(Required = true)] private ProgressBarView _health = null!;

    protected override void OnCreated()
    {
        base.OnCreated();
        _healButton.OnClick += Heal;
    }

    protected override void Refresh()
    {
        var hero = GameCore.Instance.BattleManager.Player;
        _health.Set(MathF.Ceiling(hero.Health), MathF.Ceiling(hero.MaxHP));
        _healButton.Available = hero.Health < hero.MaxHP;
    }

    protected override void OnCloseRequested() => Resume(isAdvertWatched: false);

    private static void HealHero() => BattleController.Instance.PlayerController.SetFullHealth();

    private void Heal()
    {
        if (GameCore.Instance.CoreLogicManager.GetManager<NoAdsManager>()!.IsEnable)
        {
            HealHero();
            Window.HideWindows();
            return;
        }

        GameCore.Instance.AdvertisementManager.TryToShowRewarded(
            AdvertisementManager.VideoRewarded, Resume, AdvertisingPlacementType.MobWavesRestorHp, TypeReward.CharacterHealing, 1);
    }

    private void Resume(bool isAdvertWatched)
    {
        if (IsDestroyed)
            return;

        if (isAdvertWatched)
            HealHero();

        EventManager.PushEvent(new MobsWaveWinWindowClosedEvent("resume", isAdvertWatched));
        Window.HideWindows();
    }
}
