using Embermoor.Battle.Logic.Upgrades;

namespace Embermoor.Core.Startup;

public static partial class GameCoreExtensions
{
    extension(GameCore core)
    {
        public UpgradeStatsManager UpgradeStatsManager => core.GetManager<UpgradeStatsManager>();
        public UpgradeShopManager UpgradeShopManager => core.GetManager<UpgradeShopManager>();
    }
}
