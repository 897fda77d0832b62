using Embermoor.Core.Loading;
using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.Services.Monetisation.Adverts;

namespace Embermoor.Battle.UI.Windows.Visitors.FortuneWheel;

/// <summary>The special wheel. It turns for an advert, a few times a day, and can be left alone.</summary>
public sealed class AdsFortunePanel : FortuneTellerPanel
{
    [Content(Required = true)] private Label _adsCountText = null!;
    [Content(Required = true)] private Button _backButton = null!;

    public static bool IsAllowed => IsPaid || GameCore.Instance.FortuneTellerManager.CanShowSpecialWheel();

    /// <summary>The advert was watched, but the game was closed before the prize was paid.</summary>
    private static bool IsPaid => BattleManager.NpcControl.IsSpecialWheelPaid;
    private static AdvertisementManager Ads => GameCore.Instance.AdvertisementManager;

    public void Refresh()
    {
        var spin = Translations.Get(LocalizationKeys.Battle.LuckyWheelAdsButton);
        StartButton.GetInChildren<Label>(inactiveToo: true)!.SetTranslatedText(IsPaid ? spin : $"{ConstDefaults.Sprites.Ads} {spin}");
        _adsCountText.Text =
            Translations.Get(LocalizationKeys.Battle.LuckyWheelAdsLeft) + GameCore.Instance.FortuneTellerManager.ADSpecialRewards;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        _backButton.OnClick += OnBackButtonPressed;
    }

    protected override void StartRollRequest()
    {
        if (IsPaid)
        {
            StartRoll();
            return;
        }

        Ads.TryToShowRewarded(AdvertisementManager.VideoRewarded, OnAdShown, AdvertisingPlacementType.Fortune, TypeReward.FortuneTeller, 1);
    }

    private void OnAdShown(bool success)
    {
        if (!success)
            return;

        var core = GameCore.Instance;
        core.StateProvider.SaveTogether(() =>
        {
            core.FortuneTellerManager.ADSpecialRewardUse();
            BattleManager.NpcControl.OnSpecialWheelPaid();
        });
        if (!IsDestroyed)
            StartRoll();
    }

    private void OnBackButtonPressed()
    {
        if (IsBusy)
            return;

        Finish();
        if (Ads.IsAdditionalAdsEnable)
            Ads.TryToShowInterstitial(AdvertisementManager.Interstitial, null);
    }
}
