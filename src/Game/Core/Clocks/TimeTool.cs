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
}
