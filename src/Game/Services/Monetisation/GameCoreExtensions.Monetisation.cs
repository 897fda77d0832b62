/*
 * Lets code reach the monetisation managers as if they were properties of GameCore. Each access
 * asks the core through GetManager, and nothing is stored here.
 */
using Embermoor.Services.Monetisation.Adverts;
using Embermoor.Services.Monetisation.Adverts.AppOpen;
using Embermoor.Services.Monetisation.Store;

namespace Embermoor.Core.Startup;

public static partial class GameCoreExtensions
{
    extension(GameCore core)
    {
        public AdvertisementManager AdvertisementManager => core.GetManager<AdvertisementManager>();
        public AdvertisingRewardsManager AdvertisingRewardsManager => core.GetManager<AdvertisingRewardsManager>();
        public AppOpenManager AppOpenManager => core.GetManager<AppOpenManager>();
        public IAPManager IapManager => core.GetManager<IAPManager>();
    }
}
