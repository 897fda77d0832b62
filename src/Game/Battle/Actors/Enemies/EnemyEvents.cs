using Embermoor.Battle.Logic.Characteristics;
using Embermoor.Battle.Logic.Characters;
using Embermoor.Battle.Logic.Enemies;

namespace Embermoor.Battle.Actors.Enemies;

public readonly record struct EnemyMetaControllerInitialized : IEvent;
public readonly record struct BattleShakeCameraEvent : IEvent;
public readonly record struct MonsterKilledEvent(string Name, bool IsBoss, bool RegisterAnalyticsEvent) : IEvent;

/// <param name="RealDamage">The health that was lost, at most what was left. 0 for a dodged hit, whose type is a miss.</param>
public readonly record struct EnemyReceivedDamageEvent(
    EnemyController Controller, float Damage, float RealDamage, HitType HitType) : IEvent;

/// <summary>
/// Tells analytics that a boss has died or has killed the hero, with the boss's resistances and the hero's equipment that met them.
/// </summary>
public readonly record struct ResistibleBossEncounterFinishedEvent(
    string BossId, MobsResistsParams ResistsParams, IReadOnlyList<ResistWeaponMatchParams> ResistsWeaponMatches,
    IReadOnlyList<ResistWeaponMatchParams> WeaknessesWeaponMatches, bool IsWin) : IEvent;

public readonly record struct EnemyRespawnTimerEvent(DateTime RespawnTime) : IEvent;

/// <summary>The hero comes near a boss who hasn't noticed him yet, and whom he may not see.</summary>
public readonly record struct BossNearEvent(EnemyController Boss) : IEvent;

/// <summary>Shows a boss's health at the top of the screen.</summary>
/// <param name="NameKey">The text key of the boss's name. Empty for an ordinary enemy that the waves send as a boss.</param>
public readonly record struct StartBossWaveEvent(BaseHealthCharacteristic Boss, string NameKey = "") : IEvent;

/// <summary>Hides the boss's health at the top of the screen.</summary>
public readonly record struct StopBossWaveEvent(BaseHealthCharacteristic Boss) : IEvent;
