using System.Reflection;
using System.Text.RegularExpressions;
using Embermoor.Core.Clocks;
using Embermoor.Core.Managers;
using Embermoor.Core.Saves;
using Embermoor.Meta.Alchemy;
using Microsoft.Extensions.DependencyInjection;
using Newtonsoft.Json.Linq;

namespace Harness.Monkey;

/// <summary>Now and then the clock is a year or more ahead for a while. Afterwards nothing may wait for that time.</summary>
public sealed partial class WrongClock(Random random)
{
    private const BindingFlags OwnFields =
        BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.Public | BindingFlags.DeclaredOnly;

    /// <summary>No feature waits as long, and the clock's other jumps don't reach as far.</summary>
    private static readonly TimeSpan TooLong = TimeSpan.FromDays(180);

    /// <summary>Later times stand for "never".</summary>
    private static readonly TimeSpan NeverComes = TimeSpan.FromDays(365 * 100);

    /// <summary>Nothing waits for these times, or rightly so.</summary>
    private static readonly string[] Harmless =
    [
        // Their events go on where they were when the clock comes back to them.
        "FestivalManager", "RecurringEventsManager",
        // It has paid the days that it skips.
        "SubscriptionStateManager",
        // It limits each time when the hero comes near.
        "BreakableObjectStateManager",
        // An arrival that lies ahead counts as long ago.
        "BattleModeManager _arrivedAt",
        // Each pause sets it anew.
        "AppOpenManager _appPauseTime",
        // Saved, but never read.
        "DailyRewardsRegularManager _state CurrentRewardDay", "DailyRewardsRegularManager _state NextRewardDay",
    ];

    private TimeSpan _ahead;
    private bool _isToBeChecked;

    public bool IsWrong => _ahead != default;

    /// <summary>Sets it wrong, or right again.</summary>
    /// <returns>By how much it moves.</returns>
    public TimeSpan Turn()
    {
        var before = _ahead;
        _ahead = IsWrong ? default : TimeSpan.FromDays(365 * random.Next(1, 4));
        _isToBeChecked = !IsWrong;
        return _ahead - before;
    }

    /// <summary>Once after the clock was set right.</summary>
    public IEnumerable<string> FindWhatStaysShut(GameCore game)
    {
        if (!_isToBeChecked)
            return [];

        _isToBeChecked = false;
        return game.CoreLogicManager.ServiceProvider.GetServices<IManager>()
            .SelectMany(manager => FindTimes(manager).Where(time => IsTooLate(time.Value)).Select(time => time.Name))
            .Where(name => !Harmless.Any(name.StartsWith))
            .Distinct()
            .Select(name => $"stays shut after a wrong clock: {name}");
    }

    private static bool IsTooLate(DateTime time) => time - Time.WallClock.UtcDateTime is var wait && wait > TooLong && wait < NeverComes;

    /// <summary>Whatever a manager saves or remembers that could be a point in time.</summary>
    private static IEnumerable<(string Name, DateTime Value)> FindTimes(IManager manager)
    {
        for (var type = manager.GetType(); type != null; type = type.BaseType)
        {
            foreach (var field in type.GetFields(OwnFields))
            {
                var record = field.GetValue(manager) switch
                {
                    IState state => JToken.Parse(SaveFormat.Write(state)),
                    Timestamp time => new JValue(time.Value),
                    DateTime date => new JValue(date),
                    _ => null,
                };
                foreach (var value in record?.SelectTokens("$..*").Prepend(record).OfType<JValue>() ?? [])
                {
                    if (!IsOver(value) && ToTime(value) is { } time)
                        yield return ($"{manager.GetType().Name} {field.Name} {Digits().Replace(value.Path, "#")}".TrimEnd(), time);
                }
            }
        }
    }

    /// <summary>A finished brew keeps the time at which it would have been ready.</summary>
    private static bool IsOver(JValue time) =>
        time.Parent?.Parent is JObject brew && (string?)brew["Status"] == nameof(AlchemyStationStatus.Ready);

    private static DateTime? ToTime(JValue value) => value.Value switch
    {
        DateTime date => date.ToUniversalTime(),
        long milliseconds when milliseconds > 0 && milliseconds < new DateTimeOffset(DateTime.MaxValue, default).ToUnixTimeMilliseconds() =>
            new Timestamp(milliseconds).ToDateTime(),
        _ => null,
    };

    /// <summary>So that a fault in one of many equal things counts once.</summary>
    [GeneratedRegex(@"\d+")]
    private static partial Regex Digits();
}
