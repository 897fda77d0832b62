using Embermoor.Core.Balance;
using Embermoor.Meta.Statistics;

namespace Embermoor.Modes.RecurringEvents;

/// <summary>A challenge of a festival or of a recurring event. Its reward is the event's own currency.</summary>
public abstract class ChallengeConditions : SeasonEntity
{
    public GameStatistics Type { get; init; }
    public IReadOnlyList<string> Parameter { get; init; } = [];
    public int Count { get; init; }
    [SheetColumnName("CurrencyRewardAmount")] public int Reward { get; init; }
}

/// <summary>A reward in the exchanger of an event, with its price in the event's currency.</summary>
public abstract class ExchangeData : SeasonEntity
{
    public int AvailableCount { get; init; }
    [SheetColumnName("CurrencyCount")] public int ExchangeCost { get; init; }
    public required string RewardItemName { get; init; }

    /// <summary>The name of the picture for the reward. By default the item's own picture is shown.</summary>
    public string? RewardItemIcon { get; init; }

    public int RewardItemCount { get; init; }
}

/// <summary>
/// A definition that gets a new id in every season, which is one occurrence of a repeated event. So nothing saved about it in the last
/// season counts in the next.
/// </summary>
public abstract class SeasonEntity : IEntity
{
    private string _id = null!;

    [SheetColumnName("Id", "ID")]
    public required string ID { get => _id; init => _id = value; }

    public static T CopyForSeason<T>(T record, DateTime start) where T : SeasonEntity
    {
        var copy = (T)record.MemberwiseClone();
        copy._id = EventCalendar.GetSeasonId(record.ID, start);
        return copy;
    }
}
