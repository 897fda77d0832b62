using Embermoor.Meta.Offers;

namespace Embermoor.Core.Startup;

public static partial class GameCoreExtensions
{
    extension(GameCore core)
    {
        public OfferManager OfferManager => core.GetManager<OfferManager>();
        public MergeOfferManager MergeOfferManager => core.GetManager<MergeOfferManager>();
        public ShowAdvertisingManager ShowAdvertisingManager => core.GetManager<ShowAdvertisingManager>();
    }
}
