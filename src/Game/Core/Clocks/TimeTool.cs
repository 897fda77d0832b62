using Embermoor.Engine;

namespace Embermoor.Core.Clocks;

/// <summary>The wall clock as all rules read it.</summary>
public sealed class TimeTool(TimeProvider clock)
{
    private const string AppendedTimeKey = "TimeTool_AppendedTime";

    /// <summary>The year 9000: a date can hold it, and whatever the rules add to it.</summary>
    private static readonly Timestamp Latest = new DateTime(9000, 1, 1, 0, 0, 0, DateTimeKind.Utc).ToTimestamp();

    private int _appendedHours = Preferences.GetInt(AppendedTimeKey);

    /// <summary>Developers travel in time by this many hours. Kept over a restart.</summary>
    public int AppendedTime
    {
        get => _appendedHours;
        set
        {
            _appendedHours = value;
            Preferences.SetInt(AppendedTimeKey, value);
            Preferences.Flush();
        }
    }

    public Timestamp GetTimestamp()
    {
        var shifted = clock.GetUtcNow().UtcDateTime.ToTimestamp() + Timestamp.FromHours(_appendedHours);
        return new Timestamp(Math.Clamp(shifted.Value, 0, Latest.Value));
    }

    /// <summary>
    /// A saved time, or the latest that could be saved now. So a wait is never longer than if it began now, whatever the clock once was.
    /// </summary>
    /// <param name="ahead">How far ahead of the clock it can lie: the whole wait for its end, nothing for its beginning.</param>
    public Timestamp Limit(Timestamp saved, Timestamp ahead = default) => new(Limit(saved.Value, ahead.Value));

    /// <summary>In milliseconds.</summary>
    public long Limit(long saved, long ahead = 0) => Math.Min(saved, GetTimestamp().Value + ahead);

    public DateTime Limit(DateTime saved, Timestamp ahead = default)
    {
        var latest = (GetTimestamp() + ahead).ToDateTime();
        return saved < latest ? saved : latest;
    }

    /// <summary>
    /// The same for a payment that comes by the date, and keeps its hour. It can lie two periods ahead: with one, a clock that is moved to
    /// and fro over midnight would pay each time.
    /// </summary>
    public Timestamp LimitDate(Timestamp due, Timestamp period)
    {
        var excess = (due - Limit(due, new Timestamp(2 * period.Value))).Value;
        return new Timestamp(due.Value - (excess + period.Value - 1) / period.Value * period.Value);
    }
}
