using Embermoor.Core.Startup;
using static Embermoor.Modes.Festivals.FestivalMiniGamesManager;

namespace Embermoor.Modes.Festivals;

/// <summary>Lets the player into each of the festival's games once a day.</summary>
public sealed class FestivalMiniGamesManager(
    IStateProvider state, ILog log, EventManager eventManager, FestivalDataContainer definitions, FestivalManager festival,
    TimeTool time, RandomSource random)
    : StateManager<FestivalMiniGamesManagerState>(state, log, eventManager), IWaiting
{
    public enum MiniGameType { Pinata, HideAndSeek }

    private DateTime Now => time.GetTimestamp().ToDateTime();

    public bool IsMiniGameEnterAvailable(MiniGameType type) => festival.IsFestivalAchievementsActive() && !WasEnteredToday(type);

    /// <summary>Marks a mini-game as played today. Saved at once, or closing the game in the middle would give another try.</summary>
    public void Enter(MiniGameType type) => StateProvider.SaveTogether(() =>
    {
        _state.LastMiniGameStartDate[type] = Now;
        if (type == MiniGameType.HideAndSeek)
            _state.HideAndSeekCompleteCount = 0;

        Save();
    });

    public int GetHideAndSeekCompleteCount() => _state.HideAndSeekCompleteCount;

    public void SetHideAndSeekProgress(int count)
    {
        _state.HideAndSeekCompleteCount = count;
        Save();
    }

    public int GetEntryLevelToFestivalMiniGames() => definitions.CommonData.OpenMiniGamesByLevel;
    public float GetPinataMiniGameDuration() => definitions.PinataMiniGameData.DurationInSec;
    public long GetPinataMiniGameReward() => definitions.PinataMiniGameData.RewardForBoss;
    public float GetPinataBossPhraseShowTime() => definitions.PinataMiniGameData.BossShowDialogSec;
    public IReadOnlyList<float> GetPinataBossLootOnDamageData(string bossId) => definitions.GetBossLootOnDamageData(bossId);

    public string GetRandomPinataBossPhrase() =>
        definitions.PinataMiniGameData.BossPhrases is { Count: > 0 } phrases ? phrases[random.Next(phrases.Count)] : "";

    /// <summary>
    /// Corrects the saved start times of the mini-games if they are too far in the future, as after a wrong clock. A day ahead is allowed,
    /// or a player could move the clock to and fro over midnight and play each time.
    /// </summary>
    public void LimitWaits()
    {
        foreach (var (type, start) in _state.LastMiniGameStartDate)
            _state.LastMiniGameStartDate[type] = time.Limit(start, Timestamp.FromHours(24));

        MarkStateChanged();
    }

    protected override void OnSetup() => EventManager.SubscribeTo<FestivalNewDayStartedEvent>(StartNewDay);
    protected override void OnStateLoaded() => StartNewDay(default);

    protected override void CreateNewState()
    {
        _state = new FestivalMiniGamesManagerState();
        foreach (var type in Enum.GetValues<MiniGameType>())
            _state.LastMiniGameStartDate[type] = Now.AddDays(-1);

        MarkStateChanged();
    }

    /// <summary>
    /// Whether the mini-game was already played today. Also true if the last start is on a later day, as after the clock was set back.
    /// </summary>
    private bool WasEnteredToday(MiniGameType type) => _state.LastMiniGameStartDate.GetValueOrDefault(type).Date >= Now.Date;

    private void StartNewDay(FestivalNewDayStartedEvent e)
    {
        if (_state.HideAndSeekCompleteCount > 0 && !WasEnteredToday(MiniGameType.HideAndSeek))
            SetHideAndSeekProgress(0);
    }
}

public sealed class FestivalMiniGamesManagerState : TrackingState
{
    public Dictionary<MiniGameType, DateTime> LastMiniGameStartDate { get; } = [];
    public int HideAndSeekCompleteCount { get; set; }
}
