using Embermoor.Core.SceneScripts;
using Embermoor.Core.Startup;
using Embermoor.Meta.Shop;
using Embermoor.UI.Windows;

namespace Embermoor.Meta.Offers.Views;

/// <summary>The HUD button of the subscription. Hidden once the subscription is bought.</summary>
public sealed class SubscriptionWindowButton : OpenBattleWindowButton<SubscriptionWindowData>
{
    protected override void OnCreated()
    {
        base.OnCreated();
        GameCore.Instance.EventManager.SubscribeTo<SubscriptionEvent>(_ => UpdateView());
        UpdateView();
    }

    private void UpdateView() =>
        Object.SetHidden(this, GameCore.Instance.SubscriptionStateManager is { HasSubscription: true } or { Plans: [] });
}
