using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;

namespace Embermoor.UI.Kit.Counters;

/// <summary>
/// Counts down in two units, "05d 03h", and stops at zero. It follows the clock of the rules, so it is right again after the game was slow
/// or stood still without the focus.
/// </summary>
public sealed class TimerText : Component, IUpdate
{
    public enum TimerFormat { HourMinute = 0, DayHour = 1, MinuteSeconds = 3 }

    public const string DefaultFormat = "{0}";

    [Content(Required = true)] private Label _timer = null!;

    /// <summary>The key of a text with a place for the time, such as "Ends in {0}". By default, only the time is shown.</summary>
    [Content] private string _commonFormat = DefaultFormat;

    private TaskCompletionSource? _waiting;
    private CancellationToken _cancellation;
    private TimeSpan _total;
    private TimeSpan? _shown;
    private long _passed, _lastTime;
    private bool _isRunning;

    /// <summary>Raised when the time is up. If the label is hidden then, the event follows when it is shown again.</summary>
    public event Action? Finished;

    private static LocalizationManager Localization => GameCore.Instance.Localization;
    private static long Now => GameCore.Instance.CoreLogicManager.Time.GetTimestamp().Value;

    public static TimerFormat GetFormat(TimeSpan time) =>
        time.TotalDays >= 1 ? TimerFormat.DayHour
        : time.TotalHours >= 1 || time < TimeSpan.Zero ? TimerFormat.HourMinute
        : TimerFormat.MinuteSeconds;

    /// <summary>Formats a duration, the same way everywhere in the game. Empty for a negative duration.</summary>
    public static string GetTimerText(TimeSpan time) => time < TimeSpan.Zero ? "" : GetFormat(time) switch
    {
        TimerFormat.DayHour => Write(time.Days, LocalizationKeys.TimeUnits.Day, time.Hours, LocalizationKeys.TimeUnits.Hour),
        TimerFormat.HourMinute => Write(time.Hours, LocalizationKeys.TimeUnits.Hour, time.Minutes, LocalizationKeys.TimeUnits.Minute),
        _ => Write(time.Minutes, LocalizationKeys.TimeUnits.Minute, time.Seconds, LocalizationKeys.TimeUnits.Second),
    };

    public string GetFormattedTimerText(TimeSpan time) => Translations.Get(_commonFormat, GetTimerText(time));

    /// <summary>
    /// Starts a countdown and replaces a running one. Time is rounded down from the first moment: 10 seconds are shown as "00m 09s".
    /// </summary>
    public void Set(TimeSpan remaining)
    {
        Stop();
        (_total, _passed, _lastTime, _isRunning) = (remaining, 0, Now, remaining > TimeSpan.Zero);
        Show(TimeSpan.Zero);
    }

    /// <summary>Starts a countdown. The task completes when the time is up or another countdown replaces this one.</summary>
    public Task AsyncSet(TimeSpan remaining, CancellationTokenSource? cancellation = null)
    {
        Set(remaining);
        _cancellation = cancellation?.Token ?? default;
        return _isRunning ? (_waiting = new TaskCompletionSource()).Task.WaitAsync(_cancellation) : Task.CompletedTask;
    }

    /// <summary>Stops the countdown. The label keeps its last text.</summary>
    public void Stop()
    {
        (_isRunning, _shown, _cancellation) = (false, null, default);
        EndWait();
    }

    public void UpdateLocalization()
    {
        if (_shown is { } shown)
            _timer.Text = GetFormattedTimerText(shown);
    }

    public void Update()
    {
        if (!_isRunning || _cancellation.IsCancellationRequested)
            return;

        // A clock that is set back doesn't make the wait longer.
        var now = Now;
        _passed += Math.Max(0, now - _lastTime);
        _lastTime = now;
        var passed = TimeSpan.FromMilliseconds(_passed);
        Show(passed);
        if (passed < _total)
            return;

        _isRunning = false;
        EndWait();
        Finished?.Invoke();
    }

    protected override void OnEnabled()
    {
        Localization.OnLocalizationChanged += UpdateLocalization;
        UpdateLocalization();
    }

    protected override void OnDisabled()
    {
        if (!Application.IsQuitting)
            Localization.OnLocalizationChanged -= UpdateLocalization;
    }

    protected override void OnDestroyed() => _waiting?.TrySetCanceled();

    private static string Write(int first, string firstUnit, int second, string secondUnit) =>
        $"{first:00}{Translations.Get(firstUnit)} {second:00}{Translations.Get(secondUnit)}";

    /// <summary>Updates the label, but only if the smaller one of the two units has changed.</summary>
    private void Show(TimeSpan passed)
    {
        var left = _total - TimeSpan.FromSeconds((long)passed.TotalSeconds + 1);
        var unit = GetFormat(left) switch
        {
            TimerFormat.DayHour => TimeSpan.TicksPerHour,
            TimerFormat.HourMinute => TimeSpan.TicksPerMinute,
            _ => TimeSpan.TicksPerSecond,
        };
        left = _total < TimeSpan.Zero ? _total : new TimeSpan(Math.Max(0, left.Ticks / unit * unit));
        if (left == _shown)
            return;

        _shown = left;
        UpdateLocalization();
    }

    private void EndWait()
    {
        var waiting = _waiting;
        _waiting = null;
        waiting?.TrySetResult();
    }
}
