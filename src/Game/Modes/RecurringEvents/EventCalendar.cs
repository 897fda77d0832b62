using System.Globalization;

namespace Embermoor.Modes.RecurringEvents;

/// <summary>
/// Reads and writes the dates of events and festivals, all in UTC. Also makes the ids of a season, which is one occurrence of a repeated
/// event.
/// </summary>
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

    /// <summary>The first day of the season that an id such as "event_1@2026-12-31" names. Null for an id without a season.</summary>
    public static DateTime? FindSeasonStart(string id) =>
        DateTime.TryParseExact(id.Split(SeasonMark)[^1], SeasonFormat, CultureInfo.InvariantCulture, DateTimeStyles.None, out var day)
            ? day
            : null;
}
