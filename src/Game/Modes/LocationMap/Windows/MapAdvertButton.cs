using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.Modes.LocationMap.Windows;

/// <summary>Wishbones for an intermission, as often as the player likes.</summary>
public sealed class MapAdvertButton : Component
{
    [Content(Required = true)] private Button _button = null!;
    [Content(Required = true)] private Label _amount = null!;

    protected override void OnCreated()
    {
        var map = GameCore.Instance.LocationMapManager;
        _amount.Text = $"+{map.Offer.RvRewardValue}";
        _button.OnClick += map.WatchAdvert;
    }
}
