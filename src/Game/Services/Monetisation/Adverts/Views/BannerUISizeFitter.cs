/*
 * Switches the bottom offset of a panel between the banner's height and zero. It asks the
 * advertisement manager whether a banner can be shown, once at the start and again whenever the
 * no-adverts purchase is activated or the level changes.
 */
using Embermoor.Battle.Logic.Run;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.Shop;

namespace Embermoor.Services.Monetisation.Adverts.Views;

/// <summary>Keeps a stretched panel clear of the banner advert while that is shown.</summary>
public sealed class BannerUISizeFitter : Component
{
    public const float BannerHeight = 168;

    [Content(Required = true)] private Rectangle _rectTransform = null!;

    public void UpdateBannerState() => SetBannerActive(GameCore.Instance.AdvertisementManager.CanShowBanner());
    public void SetBannerActive(bool active) => ChangeRectTransformPadding(0, active ? BannerHeight : 0);

    /// <summary>
    /// Replaces the vertical offsets instead of adding to them, so repeated calls don't pile up. X
    /// is copied over, which keeps the panel's horizontal margins.
    /// </summary>
    public void ChangeRectTransformPadding(float top, float bottom)
    {
        _rectTransform.OffsetMax = _rectTransform.OffsetMax with { Y = top };
        _rectTransform.OffsetMin = _rectTransform.OffsetMin with { Y = bottom };
    }

    protected override void OnStarted()
    {
        GameCore.Instance.EventManager.SubscribeTo<NoAdsInAppActivatedEvent>(OnNoAdsActivated);
        GameCore.Instance.EventManager.SubscribeTo<LevelChangedEvent>(OnLevelChanged);
        UpdateBannerState();
    }

    private void OnNoAdsActivated(NoAdsInAppActivatedEvent e) => UpdateBannerState();
    private void OnLevelChanged(LevelChangedEvent e) => UpdateBannerState();
}
