using Embermoor.Meta.DailyRewards;

namespace Embermoor.Core.Startup;

public static partial class GameCoreExtensions
{
    extension(GameCore core)
    {
        public DailyRewardsStartManager DailyRewardsStartManager => core.GetManager<DailyRewardsStartManager>();
        public DailyRewardsRegularManager DailyRewardsRegularManager => core.GetManager<DailyRewardsRegularManager>();
    }
}
