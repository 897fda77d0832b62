using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.Economy.Rewards;
using Embermoor.UI.Kit.Counters;

namespace Embermoor.Meta.DailyRewards.Views;

/// <summary>Shows a week of a login calendar as cards. Updates itself while it is shown.</summary>
public abstract class DailyRewardsView : Component
{
    [Content(Required = true)] private List<DailyRewardDayBigView> _days = [];

    public IReadOnlyList<DailyRewardDayBigView> Days => _days;

    protected abstract IDailyRewardsCalendar Calendar { get; }

    public abstract void UpdateRewards();

    public void TryGetCurrentDayReward()
    {
        if (Calendar.TryGetTodayReward(out var reward))
            GameCore.Instance.EventManager.PushEvent(new RewardPopupEvent(reward));
    }

    /// <param name="next">The index of the card that the next claim pays. Cards before it are shown as taken.</param>
    /// <param name="inReach">How many cards the player can have claimed when the week ends.</param>
    protected void ShowWeek(IReadOnlyList<RewardItems> week, int next, int inReach = DailyRewardsRegularManager.DaysInWeek)
    {
        var status = Calendar.GetAvailableDayNumber() >= 0 ? DailyRewardDayStatus.Available : DailyRewardDayStatus.Waiting;
        foreach (var (i, card) in _days.Index())
        {
            card.Object.Active = i < week.Count;
            if (i < week.Count)
                card.Init(week[i], i + 1, StatusOf(i), Calendar.GetLeftTimeToNextReward());
        }

        DailyRewardDayStatus StatusOf(int card) =>
            card < next ? DailyRewardDayStatus.Taken
            : card >= inReach ? DailyRewardDayStatus.OutOfReach
            : card > next ? DailyRewardDayStatus.Later : status;
    }

    protected override void OnCreated()
    {
        foreach (var card in _days)
            card.OnGetClicked += TryGetCurrentDayReward;

        var events = GameCore.Instance.EventManager;
        events.SubscribeTo<DailyRewardsNewDayEvent>(OnChanged);
        events.SubscribeTo<DailyRewardsResetEvent>(OnChanged);
        events.SubscribeTo<DailyRewardReceivedEvent>(OnChanged);
    }

    protected override void OnEnabled() => UpdateRewards();

    private void OnChanged<T>(T e)
    {
        if (IsLive)
            UpdateRewards();
    }
}

public sealed class DailyRewardsStartView : DailyRewardsView
{
    protected override DailyRewardsStartManager Calendar => GameCore.Instance.DailyRewardsStartManager;

    public override void UpdateRewards()
    {
        // Once the calendar is over its last week stays, with every day taken.
        var next = Calendar.GetNextAvailableDayNumber();
        var shown = Math.Min(next, Calendar.GetAllDays().Count - 1);
        var firstOfWeek = shown - shown % DailyRewardsStartManager.DaysInWeek;
        ShowWeek(Calendar.GetCurrentWeekRewardsForDay(shown), next - firstOfWeek);
    }
}

public sealed class DailyRewardsRegularView : DailyRewardsView
{
    [Content(Required = true)] private TimerText _weeklyTimer = null!;

    protected override DailyRewardsRegularManager Calendar => GameCore.Instance.DailyRewardsRegularManager;

    public override void UpdateRewards()
    {
        var week = Calendar.GetAllDays().OrderBy(day => day.Key).Select(day => day.Value).ToList();
        ShowWeek(week, Calendar.GetNextAvailableDayNumber() - 1, Calendar.LastDayInReach);
        _weeklyTimer.Set(Calendar.GetLeftTimeToReset());
    }
}
