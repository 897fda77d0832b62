using Embermoor.Engine;

namespace Embermoor.Core.Clocks;

/// <summary>The current time for all rules of the game. A developer's cheat can shift it.</summary>
public sealed class TimeTool(TimeProvider clock)
{
    private const string AppendedTimeKey = "TimeTool_AppendedTime";

    /// <summary>
    /// The latest time that the clock returns: the year 9000. Rules can still add to it without exceeding the range of <see
    /// cref="DateTime"/>.
    /// </summary>
    private static readonly Timestamp Latest = new DateTime(9000, 1, 1, 0, 0, 0, DateTimeKind.Utc).ToTimestamp();

    private int _appendedHours = Preferences.GetInt(AppendedTimeKey);

    /// <summary>Hours by which a developer's cheat moves the clock. Kept after a restart.</summary>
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
    /// Returns a saved time, but at most the present time plus <paramref name="ahead"/>. So no wait is longer than if it began now, even if
    /// the clock was wrong when it began.
    /// </summary>
    /// <param name="ahead">How far in the future the time may lie: the length of the wait for its end, 0 for its beginning.</param>
    public Timestamp Limit(Timestamp saved, Timestamp ahead = default) => new(Limit(saved.Value, ahead.Value));

    /// <summary>
    /// Returns a saved time in milliseconds since 1970, but at most the present time plus <paramref name="ahead"/>, in milliseconds. So no
    /// wait is longer than if it began now.
    /// </summary>
    public long Limit(long saved, long ahead = 0) => Math.Min(saved, GetTimestamp().Value + ahead);

    public DateTime Limit(DateTime saved, Timestamp ahead = default)
    {
        var latest = (GetTimestamp() + ahead).ToDateTime();
        return saved < latest ? saved : latest;
    }

    /// <summary>
    /// Moves the time of the next daily or weekly payment back by whole periods if it lies more than two periods ahead, as after a wrong
    /// clock. With only one period, a player who moves the clock to and fro over midnight would be paid each time.
    /// </summary>
    public Timestamp LimitDate(Timestamp due, Timestamp period)
    {
        var excess = (due - Limit(due, new Timestamp(2 * period.Value))).Value;
        return new Timestamp(due.Value - (excess + period.Value - 1) / period.Value * period.Value);
    }
}
