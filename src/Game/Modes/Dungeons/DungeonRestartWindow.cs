using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Services.Monetisation.Adverts;
using Embermoor.UI.Kit.Buttons;
using Embermoor.UI.Windows;

namespace Embermoor.Modes.Dungeons;

/// <summary>Offers to continue a dungeon after the hero's first death, in return for watching an advert.</summary>
public sealed class DungeonRestartWindow : FramedWindow<DungeonRestartWindowData>
{
    [Content(Required = true)] private PriceButton _acceptButton = null!;
    [Content(Required = true)] private Button _rejectButton = null!;

    protected override void OnCreated()
    {
        base.OnCreated();
        _acceptButton.OnClick += Accept;
        _rejectButton.OnClick += () => Decide(false);
    }

    private void Accept()
    {
        // Who breaks the advert off is asked again. Without any advert the run ends.
        var isShown = GameCore.Instance.AdvertisementManager.TryToShowRewarded(
            AdvertisementManager.VideoRewarded, GoOnIfWatched, AdvertisingPlacementType.DungeonRestart, TypeReward.DungeonRestart, 1);
        if (!isShown)
            Decide(false);
    }

    private void GoOnIfWatched(bool isWatched)
    {
        if (isWatched)
            Decide(true);
    }

    private void Decide(bool goesOn)
    {
        WindowData?.Callback(goesOn);
        HideRequest();
    }
}
