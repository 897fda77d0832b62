using System.Numerics;
using Embermoor.Battle.Actors.Enemies;
using Embermoor.Battle.Logic.Chapters;
using Embermoor.Battle.Logic.Characteristics;
using Embermoor.Battle.Logic.Characters;
using Embermoor.Battle.Logic.Enemies;
using Embermoor.Battle.Logic.Upgrades;
using Embermoor.Battle.Logic.Visitors;
using Embermoor.Meta.Inventory;
using Embermoor.UI.Windows;

namespace Embermoor.Events;

// The run and the hero's values
public readonly record struct BattleStartedEvent(string ChapterId, ChapterKind Mode) : IEvent;
public readonly record struct ChapterChangedEvent(string ChapterId) : IEvent;
public readonly record struct LevelChangedEvent(int OldLevel, int NewLevel) : IEvent;
public readonly record struct AttackRangeUpgradedEvent : IEvent;

/// <param name="Level">The level bought; -1 when a hero's level did it.</param>
public readonly record struct StatsUpgradedEvent(UpgradeType Type, float Value, int Level) : IEvent;

public readonly record struct MoveSpeedChangedEvent(float Speed) : IEvent;
public readonly record struct ReloadCharacterEvent : IEvent;
public readonly record struct TaroCardMatchedWithEquipmentEvent(string Id, IReadOnlyList<string> EquipmentIds) : IEvent;

// The scene and the hero
public readonly record struct StageLoadedEvent : IEvent;
public readonly record struct GameLoaded(TimeSpan LoadingTime) : IEvent;
public readonly record struct JoystickEventData(bool IsActive) : IEvent;
public readonly record struct PlayerDeath(string? EnemyId, string? CurrentWeaponID, string? CurrentArmorID) : IEvent;
public readonly record struct BattleCompletedEvent : IEvent;
public readonly record struct PlayerRiseStarted : IEvent;
public readonly record struct PlayerRiseFinished : IEvent;
public readonly record struct BattleLevelUpFxFinishedEvent : IEvent;
public readonly record struct StartUltimateAbility : IEvent;
public readonly record struct StopUltimateAbility : IEvent;

/// <param name="MaxAmountOnScene">How many minions of one kind may live at once.</param>
/// <param name="Position">Where the summoning projectile ended.</param>
public readonly record struct SummonMonsterEvent(int MaxAmountOnScene, Vector3 Position) : IEvent;

// Enemies and the field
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

public readonly record struct BreakableObjectDestroyedEvent(string BreakableObjectId) : IEvent;
public readonly record struct EnemyRespawnTimerEvent(DateTime RespawnTime) : IEvent;

/// <summary>A boss is there, and his health belongs on top of the screen.</summary>
public readonly record struct StartBossWaveEvent(BaseHealthCharacteristic Boss) : IEvent;

/// <summary>He has died, or he and the hero have parted.</summary>
public readonly record struct StopBossWaveEvent(BaseHealthCharacteristic Boss) : IEvent;

// Windows over the battle
/// <summary>Opens a window as soon as no other one is open.</summary>
public readonly record struct BattleShowWindowEvent(IWindowData WindowData, bool CloseActive = true) : IEvent;
public readonly record struct BattleHiddenActiveWindowEvent(Type WindowDataType) : IEvent;
public readonly record struct ActiveSkillUsedEvent(string ItemID, Rarity Rarity, int UpgradeLevel) : IEvent;

/// <summary>The player chose something in a window that sells stats.</summary>
public readonly record struct UpgradeStatButtonTriggeredEvent(UpgradeStatsSource Source) : IEvent;

/// <summary>Developers call a visitor.</summary>
public readonly record struct ShowNpcEvent_Debug(NpcType NpcType) : IEvent;
