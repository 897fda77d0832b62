using Embermoor.Engine;

namespace Embermoor.Core.Clocks;

/// <summary>The wall clock as all rules read it.</summary>
public sealed class TimeTool(TimeProvider clock)
{
    private const string AppendedTimeKey = "TimeTool_AppendedTime";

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

    public Timestamp GetTimestamp() => clock.GetUtcNow().UtcDateTime.ToTimestamp() + Timestamp.FromHours(_appendedHours);
}
