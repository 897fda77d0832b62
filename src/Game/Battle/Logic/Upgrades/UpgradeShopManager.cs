using Embermoor.Core.Startup;

namespace Embermoor.Battle.Logic.Upgrades;

/// <summary>Buys the next level of one of the hero's stats, such as attack, for the shop, which knows stats by their names.</summary>
public sealed class UpgradeShopManager(IStateProvider state, ILog log, EventManager eventManager, UpgradeStatsManager upgrades)
    : Manager(state, log, eventManager)
{
    /// <param name="statId">The name of the stat.</param>
    public void UpgradeStat(string statId) => upgrades.UpgradeStatsLevel(upgrades.GetStatTypeById(statId));
}
