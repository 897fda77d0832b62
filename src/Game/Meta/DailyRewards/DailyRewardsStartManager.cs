using Embermoor.Core.Startup;
using Embermoor.Meta.Economy.Rewards;
using Embermoor.Services.Analytics;

namespace Embermoor.Meta.DailyRewards;

/// <summary>The login rewards of the first days: each comes 24 hours after the last claim.</summary>
[CoreExecutionPriority(3)]
public sealed class DailyRewardsStartManager(
    IStateProvider state, ILog log, EventManager eventManager, TimeTool time, RewardsManager rewards, DailyRewardsDataContainer data,
    LazyDependency<IAnalyticsManager> analytics)
    : DailyRewardsManagerBase<DailyRewardsStartState>(state, log, eventManager, time, rewards, data), ITickable
{
    private const int MinRunNumber = 1;

    public bool IsWindowAvailable => analytics.Value!.RunNumber >= MinRunNumber;
    public bool StartRewardsAreOver => _state.NextDayNumber >= DataContainer.StartDays.Count;

    private Timestamp NextRewardTime => _state.LastGettingRewardTime + OneDay;

    public override int GetAvailableDayNumber() => !StartRewardsAreOver && Now >= NextRewardTime ? _state.NextDayNumber : NoDay;

    public override TimeSpan GetLeftTimeToNextReward() => TimeBetween(Now, NextRewardTime);

    /// <summary>
    /// If the calendar is over, restarts it from the first day with <see cref="DailyRewardsDaysData.InCycle"/>, if there is one.
    /// </summary>
    public void CheckNextDay()
    {
        for (var i = 0; StartRewardsAreOver && i < DataContainer.StartDays.Count; i++)
        {
            if (DataContainer.StartDays[i].InCycle)
                _state.NextDayNumber = DataContainer.StartDays[i].DayNumber;
        }
    }

    public void Tick(Timestamp now)
    {
        CheckNextDay();
        AnnounceNewDay();
    }

    protected override void OnSetup() => FillRewardsByDayNumber(DataContainer.StartDays);

    protected override void CreateNewState()
    {
        _state = new DailyRewardsStartState();
        MarkStateChanged();
    }

    protected override void OnStateLoaded() => CheckNextDay();

    protected override void RewardReceived()
    {
        _state.NextDayNumber++;
        CheckNextDay();
        base.RewardReceived();
    }
}
