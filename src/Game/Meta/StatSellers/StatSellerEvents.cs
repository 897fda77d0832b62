using Embermoor.Battle.Logic.Upgrades;

namespace Embermoor.Meta.StatSellers;

/// <summary>The player chose something in a window that sells stats.</summary>
public readonly record struct UpgradeStatButtonTriggeredEvent(UpgradeStatsSource Source) : IEvent;
