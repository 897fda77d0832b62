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

    protected override void OnCreated()
    {
        base.OnCreated();
        _acceptButton.OnClick += Accept;
    }

    protected override void OnCloseRequested() => Decide(false);

    private void Accept() => GameCore.Instance.AdvertisementManager.TryToShowRewarded(
        AdvertisementManager.VideoRewarded, Decide, AdvertisingPlacementType.DungeonRestart, TypeReward.DungeonRestart, 1);

    private void Decide(bool goesOn)
    {
        WindowData?.Callback(goesOn);
        HideRequest();
    }
}
