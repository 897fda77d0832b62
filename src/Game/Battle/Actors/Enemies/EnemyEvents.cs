using Embermoor.Battle.Logic.Characteristics;
using Embermoor.Battle.Logic.Characters;
using Embermoor.Battle.Logic.Enemies;

namespace Embermoor.Battle.Actors.Enemies;

public readonly record struct EnemyMetaControllerInitialized : IEvent;
public readonly record struct BattleShakeCameraEvent : IEvent;
public readonly record struct MonsterKilledEvent(string Name, bool IsBoss, bool RegisterAnalyticsEvent) : IEvent;

/// <param name="RealDamage">What there was health for. A dodged hit comes as a miss with 0.</param>
public readonly record struct EnemyReceivedDamageEvent(
    EnemyController Controller, float Damage, float RealDamage, HitType HitType) : IEvent;

/// <summary>A boss has died, or has killed the hero: what it resisted, and which of his things met that.</summary>
public readonly record struct ResistibleBossEncounterFinishedEvent(
    string BossId, MobsResistsParams ResistsParams, IReadOnlyList<ResistWeaponMatchParams> ResistsWeaponMatches,
    IReadOnlyList<ResistWeaponMatchParams> WeaknessesWeaponMatches, bool IsWin) : IEvent;

public readonly record struct EnemyRespawnTimerEvent(DateTime RespawnTime) : IEvent;

/// <summary>A boss is there, and his health belongs on top of the screen.</summary>
public readonly record struct StartBossWaveEvent(BaseHealthCharacteristic Boss) : IEvent;

/// <summary>He has died, or he and the hero have parted.</summary>
public readonly record struct StopBossWaveEvent(BaseHealthCharacteristic Boss) : IEvent;
