/*
 * Holds a block on the interface while the advertisement manager reports that a rewarded advert is
 * showing.
 */
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.UI.Kit.Overlays;

namespace Embermoor.Services.Monetisation.Adverts.Views;

/// <summary>Blocks the interface from the request of a rewarded advert to its end.</summary>
public sealed class AdvertBlockController : Component
{
    [Content(Required = true)] private UIBlocker _uiBlocker = null!;

    private AdvertisementManager _adverts = null!;

    protected override void OnCreated()
    {
        _adverts = GameCore.Instance.AdvertisementManager;
        _adverts.ShowingRewardedChanged += OnShowingChanged;
    }

    /// <summary>
    /// Unsubscribes from the very manager that was stored in OnCreated. Without this, its event
    /// would go on calling a destroyed component.
    /// </summary>
    protected override void OnDestroyed() => _adverts.ShowingRewardedChanged -= OnShowingChanged;

    private void OnShowingChanged(bool isShowing)
    {
        if (isShowing)
            _uiBlocker.Block(this);
        else
            _uiBlocker.Unblock(this);
    }
}
