using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Services.Monetisation.Adverts;
using Embermoor.UI.Kit.Buttons;
using Embermoor.UI.Windows;

namespace Embermoor.Modes.Dungeons;

/// <summary>After his first death in a dungeon the hero may go on, for an advert.</summary>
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
