using Embermoor.Engine;

namespace Embermoor.Services.Platform.Reminders;

/// <summary>
/// Plans the reminders for the time until the next start. If two are too close to each other, the more important one stays; with equal
/// priority, the one added last.
/// </summary>
public sealed class PushPlan(DateTimeOffset now, IReadOnlyList<PushPriority> priorities, IReadOnlyDictionary<string, PushState> sent)
{
    private const int SilenceStartHour = 23, SilenceEndHour = 9, SilenceIntervalHours = 10;

    private static readonly TimeSpan ShortestNotice = TimeSpan.FromMinutes(2);

    private readonly List<PushData> _pushes = [];

    public IReadOnlyList<PushData> Pushes => _pushes;

    /// <summary>Moves a time in the player's night to nine in the morning, with the same minutes.</summary>
    public static DateTimeOffset GetFixedPushTime(DateTimeOffset time)
    {
        var local = TimeZoneInfo.ConvertTime(time, Device.TimeZone);
        return local.Hour switch
        {
            >= SilenceStartHour => local.AddHours(24 - local.Hour + SilenceEndHour),
            < SilenceEndHour => local.AddHours(SilenceEndHour - local.Hour),
            _ => local,
        };
    }

    public void AddOutsideNight(string id, DateTimeOffset date) => Add(id, GetFixedPushTime(date));

    public void Add(string id, DateTimeOffset date)
    {
        if (date < now + ShortestNotice)
            return;

        if (priorities.FirstOrDefault(each => each.Id == id) is not { } rule)
        {
            Debug.LogError($"The reminder {id} has no priority in the definitions");
            return;
        }

        if (sent.GetValueOrDefault(id) is { } last && (date - last.Date).TotalSeconds < rule.CoolDown)
            return;

        if (_pushes.Find(push => Math.Abs((push.Date - date).TotalHours) < SilenceIntervalHours) is { } close)
        {
            if (close.Priority < rule.Priority)
                return;

            _pushes.Remove(close);
        }

        _pushes.Add(new PushData(id, date, rule.Priority));
    }
}
