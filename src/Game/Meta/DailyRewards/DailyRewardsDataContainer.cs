using System.Globalization;
using Embermoor.Core.Balance;
using Newtonsoft.Json;

namespace Embermoor.Meta.DailyRewards;

public sealed class DailyRewardsDataContainer : IDefinition
{
    public required DailyRewardsCommonData Common { get; init; }

    /// <summary>The days of the start calendar, with day numbers from 0.</summary>
    public required IReadOnlyList<DailyRewardsStartDaysData> StartDays { get; init; }

    /// <summary>The days of the weekly calendar, with day numbers from 1 to 7.</summary>
    public required IReadOnlyList<DailyRewardsRegularDaysData> RegularDays { get; init; }
}

[SheetPageRef("DailyRewardsCommon")]
public sealed class DailyRewardsCommonData
{
    [JsonProperty("nextDayTime")]
    private string _nextDayTime = "00:00:00";

    private TimeSpan? _parsedTime;

    public DayOfWeek ResetDayOfWeek { get; init; }

    /// <summary>The time of day at which the weekly calendar moves on to the next day, in UTC.</summary>
    [JsonIgnore]
    public TimeSpan NextDayTime => _parsedTime ??= TimeOnly.ParseExact(_nextDayTime, "HH:mm:ss", CultureInfo.InvariantCulture).ToTimeSpan();
}

public abstract class DailyRewardsDaysData
{
    public int DayNumber { get; init; }
    public required IReadOnlyDictionary<string, int> Rewards { get; init; }

    /// <summary>
    /// Makes the start calendar repeat: after its last day it goes on with the first day that has this flag, instead of ending.
    /// </summary>
    [JsonProperty("in_cycle")]
    public bool InCycle { get; init; }
}

[SheetPageRef("DailyRewardsStartDays")]
public sealed class DailyRewardsStartDaysData : DailyRewardsDaysData;

[SheetPageRef("DailyRewardsRegularDays")]
public sealed class DailyRewardsRegularDaysData : DailyRewardsDaysData;
