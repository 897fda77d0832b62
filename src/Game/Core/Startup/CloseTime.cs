using Embermoor.Core.Loading;
using Embermoor.Engine;
using Newtonsoft.Json;

namespace Embermoor.Core.Startup;

/// <summary>Stores the time at which the game was last paused, resumed or closed. Nothing in the game reads it.</summary>
internal static class CloseTime
{
    public static void Remember(TimeTool time)
    {
        var now = DateTime.UtcNow;
        var record = new { Ticks = SharedTime.GetTicks(), LocalTime = now.ToTimestamp().Value, ServerTime = time.GetTimestamp().Value };
        Preferences.SetText(ConstDefaults.Saves.TimeSaveKey, JsonConvert.SerializeObject(record));
        Preferences.Flush();
    }
}
