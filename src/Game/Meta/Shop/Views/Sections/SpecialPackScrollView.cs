using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.UI.Windows;

namespace Embermoor.Meta.Shop.Views.Sections;

/// <summary>The pop-up that sells gold to a player who can't pay for a special pack, so that the shop needn't scroll to the gold.</summary>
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
