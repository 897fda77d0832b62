using Embermoor.Core.Startup;

namespace Embermoor.Battle.Logic.Upgrades;

/// <summary>Sells stats during a run.</summary>
public sealed class UpgradeShopManager(IStateProvider state, ILog log, EventManager eventManager, UpgradeStatsManager upgrades)
    : Manager(state, log, eventManager)
{
    /// <param name="statId">The name of the stat.</param>
    public void UpgradeStat(string statId) => upgrades.UpgradeStatsLevel(upgrades.GetStatTypeById(statId));
}
