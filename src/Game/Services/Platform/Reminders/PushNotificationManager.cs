using System.Globalization;
using Embermoor.Battle.Actors.Enemies;
using Embermoor.Core.Balance;
using Embermoor.Core.Loading;
using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.Meta.Alchemy;
using Embermoor.Meta.DailyRewards;
using Embermoor.Meta.Mercenaries;

namespace Embermoor.Services.Platform.Reminders;

/// <summary>Plans reminders whenever the player leaves, and reports at the next start which of them have become due.</summary>
public sealed class PushNotificationManager(
    IStateProvider state, ILog log, EventManager eventManager, CommonData definitions, TimeTool time, LocalizationManager texts,
    AlchemyStateManager alchemy, DailyRewardsStartManager dailyRewards, MercenaryManager mercenaries)
    : Manager(state, log, eventManager)
{
    /// <summary>The days after the first start on which a reminder is shown.</summary>
    private static readonly int[] ReminderDays = [1, 2, 3, 4, 5, 7, 10, 14, 28];

    private IPushProvider? _provider;
    private string _identifier = "";
    private DateTimeOffset _latestRespawn;
    private bool _hasLoaded;

    private DateTimeOffset Now => TimeZoneInfo.ConvertTime(new DateTimeOffset(time.GetTimestamp().ToDateTime()), Device.TimeZone);

    /// <summary>Formats a reminder's time for event records.</summary>
    public static string TimeText(DateTimeOffset date) => date.UtcDateTime.ToString(CultureInfo.InvariantCulture);

    /// <summary>
    /// Sets the provider and reports the reminders that were due. Called after all managers are set up, so that analytics gets the events.
    /// </summary>
    public void Setup(IPushProvider provider, string identifier)
    {
        if (_provider != null)
            return;

        (_provider, _identifier) = (provider, identifier);
        PushHistory.NoteFirstStart(Now);
        provider.Reset(identifier);
        EventManager.SubscribeTo<EnemyRespawnTimerEvent>(OnRespawnTimer);
        EventManager.SubscribeTo<SceneHideLoaderEvent>(OnLoaded);
        PushHistory.UpdateSent(Now);
        Report(PushHistory.ReadPlan(), provider.AreNotificationsEnabled);
    }

    /// <summary>Replaces all scheduled reminders. While the game is still loading it knows too little, and the stored plan stays.</summary>
    public void ProcessAndSendNotifications()
    {
        if (_provider == null || !_hasLoaded)
            return;

        var plan = Plan(Now);
        _provider.Reset(_identifier);
        foreach (var (id, date, _) in plan)
            _provider.SchedulePush(id, texts.GetTranslation(id + "_title"), texts.GetTranslation(id + "_desc"), date, _identifier);

        PushHistory.WritePlan(plan);
    }

    public override void Dispose()
    {
        EventManager.UnSubscribeFrom<EnemyRespawnTimerEvent>(OnRespawnTimer);
        EventManager.UnSubscribeFrom<SceneHideLoaderEvent>(OnLoaded);
    }

    private IReadOnlyList<PushData> Plan(DateTimeOffset now)
    {
        var plan = new PushPlan(now, definitions.PushPriorities, PushHistory.UpdateSent(now));
        if (_latestRespawn > now)
            plan.AddOutsideNight("push_enemy_respawn", _latestRespawn);

        if (alchemy.GetLeftTimeToClosestCraftFinish() is > 0 and var milliseconds)
            plan.AddOutsideNight("push_alchemy_craft_finished", now.AddMilliseconds(milliseconds));

        if (dailyRewards.GetLeftTimeToNextReward() is { Ticks: > 0 } untilReward)
            plan.AddOutsideNight("push_daily_reward", now + untilReward);

        if (mercenaries.HasAnyMercenary())
            plan.AddOutsideNight("push_mercenary", now.AddHours(1));

        var firstStart = PushPlan.GetFixedPushTime(PushHistory.ReadFirstStart(now));
        foreach (var day in ReminderDays)
            plan.Add($"push_reminder_d{day}", firstStart.AddDays(day));

        return plan.Pushes;
    }

    private void Report(List<PushData> plan, bool areEnabled)
    {
        var due = plan.FindAll(push => push.Date < Now);
        foreach (var push in due)
            PushEvent(new PushNotificationShownEvent(push.Id, TimeText(push.Date)));

        if (due.MaxBy(push => push.Date) is { } mostRecent)
            PushEvent(new PushNotificationWorksEvent(mostRecent.Id, TimeText(mostRecent.Date)));

        if (!areEnabled && plan.MaxBy(push => push.Date) is { } last)
            PushEvent(new PushNotificationDisableEvent(last.Id, TimeText(last.Date)));
    }

    private void OnRespawnTimer(EnemyRespawnTimerEvent e)
    {
        var respawn = new DateTimeOffset(e.RespawnTime.ToUniversalTime());
        if (respawn > _latestRespawn)
            _latestRespawn = respawn;
    }

    private void OnLoaded(SceneHideLoaderEvent e) => _hasLoaded = true;
}
