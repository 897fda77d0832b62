using Embermoor.Meta.Statistics;

namespace Embermoor.Core.Startup;

public static partial class GameCoreExtensions
{
    extension(GameCore core)
    {
        public StatisticsManager StatisticsManager => core.GetManager<StatisticsManager>();
    }
}
