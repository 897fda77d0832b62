using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.Modes.LocationMap.Windows;

/// <summary>Gives wishbones for watching an advert, any number of times.</summary>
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
