namespace Embermoor.Battle.Logic.Upgrades;

/// <param name="Level">The level bought; -1 when a hero's level did it.</param>
public readonly record struct StatsUpgradedEvent(UpgradeType Type, float Value, int Level) : IEvent;
