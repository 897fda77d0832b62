/*
 * Turns the time between two ticks into play time and arena time, and checks on the same tick
 * whether a new day is due. Events switch the pause and arena flags that Tick reads. The totals
 * and the next restore time live in the state, while the session's minutes and the flags last only
 * as long as the object. Tick saves when a day starts or a full minute is reported.
 */
using Embermoor.Core.Startup;
using Newtonsoft.Json;

namespace Embermoor.Core.Clocks;

/// <summary>
/// Counts the time played, and starts a new day for the player, which resets daily limits, at the hour of the day at which they first
/// played.
/// </summary>
public sealed class TimeManager : StateManager<TimeManagerState>, ITickable, IWaiting
{
    private static readonly Timestamp Minute = new(60_000), Day = Timestamp.FromHours(24);

    private readonly TimeTool _time;
    private Timestamp _lastTime;
    private long _sessionMinutes;
    private bool _isPaused;
    private bool _isOnArena;

    public TimeManager(IStateProvider state, ILog log, EventManager eventManager, TimeTool time) : base(state, log, eventManager)
    {
        _time = time;
        _lastTime = time.GetTimestamp();
        eventManager.SubscribeTo<GameCorePauseEvent>(OnPause);
        eventManager.SubscribeTo<StartArenaBattle>(OnArenaStarted);
        eventManager.SubscribeTo<FinishArenaBattle>(OnArenaFinished);
    }

    /// <summary>Raised when a new day starts for the player: only once, even if several days were missed.</summary>
    public event Action? DayRestored;

    public Timestamp NextRestoreTime => _state.NextRestoreTime;

    public void Tick(Timestamp now)
    {
        if (_isPaused)
            return;

        var passed = now - _lastTime;
        _lastTime = now;
        RestoreDay(now);
        CountPlayTime(passed);
        CountArenaTime(passed);
    }

    /// <summary>
    /// Moves by whole days, so the hour of the reset stays: a time five days ahead becomes two days
    /// ahead.
    /// </summary>
    public void LimitWaits() => _state.NextRestoreTime = _time.LimitDate(_state.NextRestoreTime, Day);

    public override void Dispose()
    {
        EventManager.UnSubscribeFrom<GameCorePauseEvent>(OnPause);
        EventManager.UnSubscribeFrom<StartArenaBattle>(OnArenaStarted);
        EventManager.UnSubscribeFrom<FinishArenaBattle>(OnArenaFinished);
    }

    protected override void CreateNewState() => _state = new TimeManagerState(_time.GetTimestamp().Value);
    /// <summary>
    /// Measuring restarts here, so the time between construction and loading isn't counted as
    /// played.
    /// </summary>
    protected override void OnStateLoaded() => _lastTime = _time.GetTimestamp();

    private void RestoreDay(Timestamp now)
    {
        if (_state.NextRestoreTime >= now)
            return;

        var (today, hour) = (now.ToDateTime(), _state.NextRestoreTime.ToDateTime().TimeOfDay);
        // Picks the next occurrence of the saved hour after now. With 15:00 saved, Thursday 10:00
        // gives Thursday 15:00, and Thursday 16:00 gives Friday 15:00, however many days were
        // missed.
        var day = today.TimeOfDay < hour ? today.Date : today.Date.AddDays(1);
        _state.NextRestoreTime = (day + hour).ToTimestamp();
        Save();
        // Raised last, so handlers already see the new NextRestoreTime.
        DayRestored?.Invoke();
    }

    private void CountPlayTime(Timestamp passed)
    {
        _state.TotalGameTime += passed;
        var unreported = _state.TotalGameTime - _state.LastSendedLifetime;
        if (unreported < Minute)
            return;

        // Whole minutes only: a total of 185,000 ms with 120,000 reported leaves 65,000, which
        // adds 1 to the session, and the event carries 3.
        _sessionMinutes += unreported.Value / Minute.Value;
        PushEvent(new LifetimeEvent(_state.TotalGameTime.Value / Minute.Value, _sessionMinutes));
        _state.LastSendedLifetime = _state.TotalGameTime;
        Save();
    }

    private void CountArenaTime(Timestamp passed)
    {
        if (_isOnArena)
            _state.TotalArenaGameTime += passed;

        // Less than a minute stays unreported in the state and counts towards the next fight.
        if (_state.TotalArenaGameTime - _state.LastSentArenaLifetime < Minute)
            return;

        PushEvent(new ArenaLifetimeEvent(_state.TotalArenaGameTime.Value / Minute.Value));
        _state.LastSentArenaLifetime = _state.TotalArenaGameTime;
        Save();
    }

    private void OnPause(GameCorePauseEvent e)
    {
        _isPaused = e.IsPause;
        // Tick leaves _lastTime alone during a pause, so without this the whole pause would count
        // as played.
        if (!e.IsPause)
            _lastTime = _time.GetTimestamp();
    }

    private void OnArenaStarted(StartArenaBattle e) => _isOnArena = true;
    private void OnArenaFinished(FinishArenaBattle e) => _isOnArena = false;
}

/// <summary>
/// Saved state of <see cref="TimeManager"/>. Not change-tracked: the play time grows constantly, so every save writes it.
/// </summary>
public sealed class TimeManagerState(long now) : IState
{
    /// <summary>
    /// Saved as plain milliseconds under this key; the property below only wraps it and is kept out
    /// of the JSON.
    /// </summary>
    [JsonProperty("_nextRestoreTime")]
    private long _nextRestoreTime = now + Timestamp.FromHours(24).Value;

    [JsonIgnore]
    public Timestamp NextRestoreTime
    {
        get => new(_nextRestoreTime);
        set => _nextRestoreTime = value.Value;
    }

    public Timestamp TotalGameTime { get; set; }
    public Timestamp TotalArenaGameTime { get; set; }
    public Timestamp LastSendedLifetime { get; set; }
    public Timestamp LastSentArenaLifetime { get; set; }
}
