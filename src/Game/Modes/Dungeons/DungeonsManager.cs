using System.Diagnostics.CodeAnalysis;
using Embermoor.Core.Startup;

namespace Embermoor.Modes.Dungeons;

/// <summary>Manages the dungeons: when each one can be entered again, and how strong its monsters are then.</summary>
public sealed class DungeonsManager(
    IStateProvider state, ILog log, EventManager eventManager, DungeonsDataContainer dataContainer, TimeTool time)
    : StateManager<DungeonsManagerState>(state, log, eventManager), IWaiting
{
    private const long Minute = 60_000;

    public string CurrentDungeon => _state.CurrentDungeonId;

    private long Now => time.GetTimestamp().Value;

    public bool TryGetDungeonsData(string dungeonId, [NotNullWhen(true)] out DungeonsData? data) =>
        dataContainer.Dungeons.TryGetValue(dungeonId, out data);

    public bool IsAvailableDungeon(string id) => Data(id) != null && GetTimeToDungeonActivation(id) <= 0;
    public float GetDungeonStatsMultiplier(string id) => Record(id)?.Multiplier ?? 1;
    public int GetDungeonCompletingCount(string id) => Record(id)?.CompletingCount ?? 0;
    public bool IsNewDifficultyShowed(string id) => Record(id)?.ShowedTeaserNextDifficulty ?? true;
    public long GetDungeonCooldown(string id) => Data(id)?.Cooldown ?? 0;
    public int GetTimerRVSkipValue(string id) => Data(id)?.TimerSkipRV ?? 0;
    public int GetTimerPriceValue(string id) => Data(id)?.TimerPrice ?? 0;

    /// <summary>Milliseconds until the dungeon can be entered again. Negative once the cooldown is over.</summary>
    public long GetTimeToDungeonActivation(string id) => Data(id) is { } data && Record(id) is { } record
        ? long.CreateSaturating((Int128)record.LastActivationTime + data.Cooldown - Now)
        : 0;

    /// <summary>
    /// The price in gold for skipping the rest of the cooldown. It falls with each whole minute, and the last minute is free.
    /// </summary>
    public int GetCurrentDungeonResetPrice(string id)
    {
        var (whole, left) = (GetDungeonCooldown(id) / Minute, GetTimeToDungeonActivation(id) / Minute);
        return whole > 0 && left > 0 ? (int)(left * (GetTimerPriceValue(id) / (float)whole)) : 0;
    }

    public void UpdateDungeonActivationTime(string id) => Change(id, record => record.LastActivationTime = Now);

    /// <param name="decreaseValue">Milliseconds; <see cref="long.MaxValue"/> ends any cooldown.</param>
    public void DecreaseDungeonActivationTime(string id, long decreaseValue) =>
        Change(id, record => record.LastActivationTime = long.CreateSaturating((Int128)record.LastActivationTime - decreaseValue));

    public void IncreaseDungeonMonstersStatsMultiplier(string id) => Change(id, record =>
    {
        record.ShowedTeaserNextDifficulty = false;
        record.Multiplier += dataContainer.CommonData.IncreasePercent;
        record.CompletingCount++;
        record.EverPassed = true;
    });

    /// <summary>Makes a dungeon's monsters weaker after a defeat, but only if the dungeon allows that and was never completed.</summary>
    public void TryDecreaseMonsterStatsMultiplier(string id)
    {
        if (Data(id) is not { DecreaseStatsOnFail: true } || Record(id) is not { EverPassed: false } record)
            return;

        record.Multiplier = Math.Max(record.Multiplier - dataContainer.CommonData.DecreasePercent, dataContainer.CommonData.MinPercent);
        MarkStateChanged();
    }

    public void ShowIncreasingDungeonDifficulty(string id) => Change(id, record => record.ShowedTeaserNextDifficulty = true);

    public void SetCurrentDungeon(string id)
    {
        _state.CurrentDungeonId = id;
        MarkStateChanged();
    }

    public void ResetCurrentDungeon() => SetCurrentDungeon("");

    public void LimitWaits()
    {
        foreach (var record in _state.DungeonsStates)
            record.LastActivationTime = time.Limit(record.LastActivationTime);

        MarkStateChanged();
    }

    protected override void CreateNewState()
    {
        _state = new DungeonsManagerState();
        MarkStateChanged();
    }

    private DungeonsData? Data(string id) => TryGetDungeonsData(id, out var data) ? data : null;
    private DungeonState? Record(string id) => _state.TryGetDungeonState(id, out var record) ? record : null;

    private void Change(string id, Action<DungeonState> change)
    {
        if (Record(id) is not { } record)
            return;

        change(record);
        MarkStateChanged();
    }
}
