namespace Embermoor.Meta.DailyRewards;

public abstract class DailyRewardsStateBase : TrackingState
{
    public Timestamp LastGettingRewardTime { get; set; }
    public int NextDayNumber { get; set; }
}

public sealed class DailyRewardsStartState : DailyRewardsStateBase;

public sealed class DailyRewardsRegularState : DailyRewardsStateBase
{
    /// <summary>The start of the current day of the weekly calendar.</summary>
    public Timestamp CurrentRewardDay { get; set; }

    public Timestamp NextRewardDay { get; set; }
    public Timestamp LastNewDayEvent { get; set; }
    public Timestamp NextResetDay { get; set; }
}
