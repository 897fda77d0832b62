using Embermoor.Battle.Logic.Upgrades;

namespace Embermoor.Meta.StatSellers;

/// <summary>Pushed when the player chooses a stat from a seller.</summary>
public readonly record struct UpgradeStatButtonTriggeredEvent(UpgradeStatsSource Source) : IEvent;
