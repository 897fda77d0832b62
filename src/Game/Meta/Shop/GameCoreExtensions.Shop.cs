using Embermoor.Meta.Shop;

namespace Embermoor.Core.Startup;

public static partial class GameCoreExtensions
{
    extension(GameCore core)
    {
        public ShopManager ShopManager => core.GetManager<ShopManager>();
        public SubscriptionStateManager SubscriptionStateManager => core.GetManager<SubscriptionStateManager>();
    }
}
