using Embermoor.Battle.World.Stage;
using Embermoor.Core.Startup;
using Embermoor.UI.Badges;
using Embermoor.UI.Windows;

namespace Embermoor.Meta.Shop.Views.PremiumChests;

/// <summary>The relic seller's marker: the player has the keys for one of his chests.</summary>
public sealed class PremiumChestNPCNotificationView : NPCNotificationView
{
    protected override bool HasSomething =>
        GameCore.Instance.ShopManager is var shop && shop.PremiumChestPackSystem.Packs.Values.Any(shop.CanBuyPremiumChestPackForKey);

    // No event tells that a key was won, but it is won in the field or in a window.
    protected override void Subscribe()
    {
        GameCore.Instance.EventManager.SubscribeTo<ReturnToBaseEvent>(Check);
        GameCore.Instance.EventManager.SubscribeTo<BattleHiddenActiveWindowEvent>(Check);
    }
}
