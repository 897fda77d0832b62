using Embermoor.Meta.Shop;
using Embermoor.Meta.Shop.Badges;

namespace Embermoor.Core.Startup;

public static partial class GameCoreExtensions
{
    extension(GameCore core)
    {
        public ShopManager ShopManager => core.GetManager<ShopManager>();
        public ShopViewManager ShopViewManager => core.GetManager<ShopViewManager>();
        public NoAdsManager NoAdsManager => core.GetManager<NoAdsManager>();
        public SubscriptionStateManager SubscriptionStateManager => core.GetManager<SubscriptionStateManager>();
    }
}
