namespace Embermoor.Battle.World.Hero;

public readonly record struct PlayerDeath(string? EnemyId, string? CurrentWeaponID, string? CurrentArmorID) : IEvent;
public readonly record struct BattleCompletedEvent : IEvent;
public readonly record struct PlayerRiseStarted : IEvent;
public readonly record struct PlayerRiseFinished : IEvent;
public readonly record struct BattleLevelUpFxFinishedEvent : IEvent;
public readonly record struct StartUltimateAbility : IEvent;
public readonly record struct StopUltimateAbility : IEvent;
