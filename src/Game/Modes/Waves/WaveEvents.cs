namespace Embermoor.Modes.Waves;

public readonly record struct MobsWaveBattleStartedEvent : IEvent;
public readonly record struct MobsWaveBattleFinishedEvent : IEvent;
public readonly record struct StartWaveEvent(int WaveIndex, bool BossWave) : IEvent;
public readonly record struct CompleteWaveEvent(bool IsLastWave, bool CheckpointWave, int ResultPercent) : IEvent;
public readonly record struct FailWaveEvent(int WaveLevel, int WaveIndex, float WaveProgress, int ResultPercent) : IEvent;
public readonly record struct MobsWaveDefeatEvent(bool RvDone, int WaveLevel, int WaveIndex, float WaveProgress) : IEvent;

/// <param name="Result">"resume" or "exit".</param>
public readonly record struct MobsWaveWinWindowClosedEvent(string Result, bool RvDone) : IEvent;
