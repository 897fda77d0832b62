using Embermoor.Services.Analytics;

namespace Embermoor.Core.Startup;

public static partial class GameCoreExtensions
{
    extension(GameCore core)
    {
        public AnalyticsManager Analytics => core.GetManager<AnalyticsManager>();
    }
}
