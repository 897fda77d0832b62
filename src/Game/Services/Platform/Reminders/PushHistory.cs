using System.Globalization;
using Embermoor.Engine;
using Newtonsoft.Json;

namespace Embermoor.Services.Platform.Reminders;

/// <summary>Keeps the planned and the sent reminders, and the time of the first start, in the preferences.</summary>
public static class PushHistory
{
    public const string StartDateKey = "GameStartKey", PlanKey = "PushListKey", SentKey = "SentPushesKey";

    private const string DateFormat = "O";

    public static void NoteFirstStart(DateTimeOffset now)
    {
        if (!Preferences.Has(StartDateKey))
            Preferences.SetText(StartDateKey, now.ToString(DateFormat, CultureInfo.InvariantCulture));
    }

    public static DateTimeOffset ReadFirstStart(DateTimeOffset now)
    {
        var text = Preferences.GetText(StartDateKey);
        if (DateTimeOffset.TryParseExact(text, DateFormat, CultureInfo.InvariantCulture, DateTimeStyles.None, out var start))
            return start;

        Debug.LogError($"The preference {StartDateKey} is no date: \"{text}\"");
        return now;
    }

    public static List<PushData> ReadPlan() => Read<List<PushData>>(PlanKey).FindAll(push => push?.Id != null);
    public static void WritePlan(IEnumerable<PushData> plan) => Preferences.SetText(PlanKey, JsonConvert.SerializeObject(plan));

    /// <summary>
    /// Marks the reminders of the saved plan that are due by now as sent. Returns all reminders that were ever sent, by id.
    /// </summary>
    public static Dictionary<string, PushState> UpdateSent(DateTimeOffset now)
    {
        // A reminder from the future means that the clock was set back.
        var sent = Read<Dictionary<string, PushState>>(SentKey).Where(entry => entry.Value?.Date <= now).ToDictionary();
        foreach (var push in ReadPlan().Where(push => push.Date < now))
            sent[push.Id] = new PushState(push.Id, push.Date);

        Preferences.SetText(SentKey, JsonConvert.SerializeObject(sent));
        return sent;
    }

    private static T Read<T>(string key) where T : new()
    {
        try
        {
            return JsonConvert.DeserializeObject<T>(Preferences.GetText(key)) ?? new T();
        }
        catch (JsonException error)
        {
            Debug.LogError($"The preference {key} can't be read: {error.Message}");
            return new T();
        }
    }
}
