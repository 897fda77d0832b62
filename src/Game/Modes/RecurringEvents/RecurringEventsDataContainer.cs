using Embermoor.Core.Balance;
using Embermoor.Meta.Statistics;
using Newtonsoft.Json;

namespace Embermoor.Modes.RecurringEvents;

public sealed class RecurringEventsDataContainer : IDefinition
{
    private Dictionary<int, string>? _textKeys;

    [JsonConverter(typeof(SingleRecordConverter))]
    public required RecurringEventsCommonData CommonData { get; init; }

    public required IReadOnlyList<RecurringEventsDataChallengeConditions> Challenges { get; init; }
    public required EntityLookup<RecurringEventsDateLimitData> DateLimits { get; init; }

    /// <summary>The text keys that describe the challenges of events and festivals, by the statistic that a challenge counts.</summary>
    public required IReadOnlyList<RecurringEventsChallengeLocalizationData> LocalizationData { get; init; }

    public required IReadOnlyList<RecurringEventsExchangeData> ExchangeData { get; init; }

    public static int GetHashKey(GameStatistics statistic, IReadOnlyList<string> parameters) =>
        HashHelper.ComputeHash(string.Concat(parameters.Where(text => !string.IsNullOrEmpty(text)).Select(text => text + ";")))
        + (int)statistic;

    public string GetLocalizationKey(GameStatistics statistic, IReadOnlyList<string> parameters)
    {
        _textKeys ??= LocalizationData.GroupBy(row => GetHashKey(row.GameStatistics, row.Parameters))
            .ToDictionary(rows => rows.Key, rows => rows.Last().LocalizationKey);
        return _textKeys.GetValueOrDefault(GetHashKey(statistic, parameters), "");
    }

    /// <summary>
    /// All events, in the order of the definitions. If events repeat, each has the dates of its first occurrence that has not ended yet.
    /// </summary>
    public IEnumerable<RecurringEvent> GetEvents(DateTime now) => DateLimits.Select(dates =>
    {
        var written = new RecurringEvent(
            dates.ID, EventCalendar.Parse(dates.Start), EventCalendar.Parse(dates.End), dates,
            Select(Challenges, dates.ID), Select(ExchangeData, dates.ID));
        return CommonData.RepeatEveryDays > 0 ? written.InSeason(now, CommonData.RepeatEveryDays) : written;
    });

    /// <summary>The event with this id, even if it is over.</summary>
    public RecurringEvent? FindEvent(string id) =>
        GetEvents(EventCalendar.FindSeasonStart(id) ?? DateTime.UnixEpoch).FirstOrDefault(found => found.Id == id);

    private static T[] Select<T>(IEnumerable<T> records, string eventId) where T : IRecurringEventDataByIds =>
        [.. records.Where(record => record.EventIds.Contains(eventId))];
}

/// <summary>One event with its dates and all that belongs to it.</summary>
public sealed record RecurringEvent(
    string Id, DateTime Start, DateTime End, RecurringEventsDateLimitData Data,
    IReadOnlyList<RecurringEventsDataChallengeConditions> Challenges, IReadOnlyList<RecurringEventsExchangeData> Exchanges)
{
    public RecurringEvent InSeason(DateTime now, int periodDays)
    {
        var shift = TimeSpan.FromDays(Math.Ceiling((now - End).TotalDays / periodDays) * periodDays);
        var start = Start + shift;
        return new RecurringEvent(
            EventCalendar.GetSeasonId(Id, start), start, End + shift, Data,
            [.. Challenges.Select(challenge => SeasonEntity.CopyForSeason(challenge, start))],
            [.. Exchanges.Select(exchange => SeasonEntity.CopyForSeason(exchange, start))]);
    }
}

[SheetPageRef("RecurringEventsCommon")]
public sealed class RecurringEventsCommonData
{
    [SheetColumnName("ActivateNpcByLevel")]
    public int ActivateByLevel { get; init; }

    /// <summary>The number of days after which every event comes back. With 0, each takes place only once, on the given dates.</summary>
    public int RepeatEveryDays { get; init; }
}

[SheetPageRef("EventsDateLimit")]
public sealed class RecurringEventsDateLimitData : Entity
{
    /// <summary>The start in UTC, such as "31/12/2026 04:00". <see cref="End"/> has the same format.</summary>
    public required string Start { get; init; }
    public required string End { get; init; }

    /// <summary>Whether the player loses the remaining tokens when the event ends.</summary>
    public bool CurrencyEraseEvent { get; init; }

    /// <summary>The text key of the event's title.</summary>
    [SheetColumnName("EventNameLocalizationKey")]
    public string EventLocalizationKey { get; init; } = "";
}

public interface IRecurringEventDataByIds
{
    IReadOnlyList<string> EventIds { get; }
}

[SheetPageRef("Challenges")]
public sealed class RecurringEventsDataChallengeConditions : ChallengeConditions, IRecurringEventDataByIds
{
    public required IReadOnlyList<string> EventIds { get; init; }
}

[SheetPageRef("ExchangeData")]
public sealed class RecurringEventsExchangeData : ExchangeData, IRecurringEventDataByIds
{
    public required IReadOnlyList<string> EventIds { get; init; }
}

[SheetPageRef("ChallengesLocalizationData")]
public sealed class RecurringEventsChallengeLocalizationData
{
    public GameStatistics GameStatistics { get; init; }
    [SheetColumnName("Parameter")] public IReadOnlyList<string> Parameters { get; init; } = [];
    public required string LocalizationKey { get; init; }
}
