/*
 * Announces travel between the settlement, gates and map places, and the course of dungeons,
 * monster waves and arena fights. Starts and ends are separate record types with separate handler
 * lists on the EventManager, so a feature that follows a whole mode subscribes to each of them.
 * TryTeleportEvent also carries an engine Transform, a reference to a scene object.
 */
using Embermoor.Engine;

namespace Embermoor.Events;

// The settlement, gates and the map
public readonly record struct ReturnToBaseEvent : IEvent;
public readonly record struct LeaveFromBaseEvent : IEvent;
public readonly record struct BattleRequireLevelWindowEvent(bool Active, int RequireLevel) : IEvent;
public readonly record struct OpenGateEvent(string Name) : IEvent;
public readonly record struct MapLocationTeleportEvent(string LocationType) : IEvent;

/// <param name="LocationType">"dungeon" or "hub".</param>
public readonly record struct TryTeleportEvent(Transform TeleportTransform, long TeleportCost, string LocationType) : IEvent;

public readonly record struct MapOfferCurrencyExchangeSuccessEvent : IEvent;

/// <summary>A dungeon, the waves or a duel has begun or ended.</summary>
public readonly record struct BattleModesChangedEvent : IEvent;

// Dungeons
public readonly record struct StartDungeonBattleEvent(string DungeonId) : IEvent;
public readonly record struct CompleteDungeonBattleEvent(string DungeonId) : IEvent;

/// <param name="Source">The enemy that killed the hero.</param>
public readonly record struct FailDungeonBattleEvent(string DungeonId, string? Source) : IEvent;

// Waves of monsters
public readonly record struct MobsWaveBattleStartedEvent : IEvent;
public readonly record struct MobsWaveBattleFinishedEvent : IEvent;
public readonly record struct StartWaveEvent(int WaveIndex, bool BossWave) : IEvent;
/// <summary>
/// Carries no wave index, so a handler that needs it must remember the one from StartWaveEvent. The
/// two flags are independent values, so test each by itself.
/// </summary>
public readonly record struct CompleteWaveEvent(bool IsLastWave, bool CheckpointWave, int ResultPercent) : IEvent;
public readonly record struct FailWaveEvent(int WaveLevel, int WaveIndex, float WaveProgress, int ResultPercent) : IEvent;
/// <summary>
/// Begins with RvDone and has no ResultPercent, unlike FailWaveEvent. WaveLevel and WaveIndex are
/// both ints, in the same order in both records.
/// </summary>
public readonly record struct MobsWaveDefeatEvent(bool RvDone, int WaveLevel, int WaveIndex, float WaveProgress) : IEvent;

/// <param name="Result">"resume" or "exit".</param>
public readonly record struct MobsWaveWinWindowClosedEvent(string Result, bool RvDone) : IEvent;

// The arena
public readonly record struct StartArenaBattle : IEvent;
public readonly record struct FinishArenaBattle(bool HasPlayerWin) : IEvent;
/// <summary>
/// Has the same result flag as FinishArenaBattle plus an asset name, but is a different event:
/// subscribing to one doesn't bring the other.
/// </summary>
public readonly record struct ArenaFightEndedEvent(bool HasPlayerWin, string AssetName) : IEvent;

/// <param name="LeaderboardPlace">From 0.</param>
public readonly record struct ArenaLeaderboardStatusEvent(int Rating, int LeaderboardPlace) : IEvent;

public readonly record struct ArenaRewardReceivedEvent(int RatingOfReward) : IEvent;
