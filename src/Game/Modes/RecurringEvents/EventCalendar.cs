using System.Globalization;

namespace Embermoor.Modes.RecurringEvents;

/// <summary>The dates of events and festivals, all in UTC, and the ids that tell one season's records from the next one's.</summary>
public static class EventCalendar
{
    public const string DateFormat = "dd/MM/yyyy HH:mm";

    private const string SeasonFormat = "yyyy-MM-dd";
    private const char SeasonMark = '@';

    public static DateTime Parse(string date) => DateTime.ParseExact(
        date, DateFormat, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal);

    public static string Write(DateTime date) => date.ToString(DateFormat, CultureInfo.InvariantCulture);

    public static string GetSeasonId(string id, DateTime start) =>
        id + SeasonMark + start.ToString(SeasonFormat, CultureInfo.InvariantCulture);

    /// <summary>The day on which the id's season starts; null for an id without a season.</summary>
    public static DateTime? FindSeasonStart(string id) =>
        DateTime.TryParseExact(id.Split(SeasonMark)[^1], SeasonFormat, CultureInfo.InvariantCulture, DateTimeStyles.None, out var day)
            ? day
            : null;
}
