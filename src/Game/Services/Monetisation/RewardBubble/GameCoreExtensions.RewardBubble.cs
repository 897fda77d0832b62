using Embermoor.Services.Monetisation.RewardBubble;

namespace Embermoor.Core.Startup;

public static partial class GameCoreExtensions
{
    extension(GameCore core)
    {
        public AdaptiveRVManager AdaptiveRVManager => core.GetManager<AdaptiveRVManager>();
    }
}
