using Embermoor.Engine;
using Newtonsoft.Json;

namespace Embermoor.Core.Startup;

/// <summary>Notes when the player left.</summary>
internal static class CloseTime
{
    private const string TimeSaveKey = "localSaveTime";

    public static void Remember(TimeTool time)
    {
        var now = DateTime.UtcNow;
        var record = new { Ticks = SharedTime.GetTicks(), LocalTime = now.ToTimestamp().Value, ServerTime = time.GetTimestamp().Value };
        Preferences.SetText(TimeSaveKey, JsonConvert.SerializeObject(record));
        Preferences.Flush();
    }
}
