using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.UI.Windows;

namespace Embermoor.Meta.Shop.Views.Sections;

/// <summary>Sells gold to a player who can't pay for a box, so that he doesn't lose his place on the page.</summary>
public sealed class SpecialPackScrollView : FramedPopUp
{
    [Content(Required = true)] private CoinPackController _coinPackController = null!;

    protected override void OnCreated()
    {
        base.OnCreated();
        GameCore.Instance.EventManager.SubscribeTo<HardCurrencyBoughtEvent>(_ => HideRequest());
    }

    protected override void Refresh() => _coinPackController.Refresh();
}
