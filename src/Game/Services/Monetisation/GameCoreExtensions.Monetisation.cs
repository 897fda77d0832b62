using Embermoor.Services.Monetisation;

namespace Embermoor.Core.Startup;

public static partial class GameCoreExtensions
{
    extension(GameCore core)
    {
        public AdvertisementManager AdvertisementManager => core.GetManager<AdvertisementManager>();
    }
}
