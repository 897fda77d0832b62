using Embermoor.Core.Startup;
using Embermoor.Meta.Progress;
using Harness;

namespace Playtest.Habits;

/// <summary>Claims the day's reward in the calendar's own window.</summary>
internal sealed class LoginRewardHabit : Habit
{
    public const string ClaimButton = "daily_get_button";

    public override bool IsDue(GameDriver driver, PlayStats stats) => TabsTypes.DailyRewards.IsUnlockedByLevel()
        && driver.Game.DailyRewardsRegularManager.CurrentCalendar.GetAvailableDayNumber() >= 0 && driver.Find("DailyRewardsButton") != null;

    public override async Task Run(GameDriver driver, Random random)
    {
        await driver.Click("DailyRewardsButton");
        await driver.Click(ClaimButton);
    }
}

/// <summary>Coming home has opened the progress window: claims the login reward, and leaves.</summary>
internal sealed class ProgressWindowHabit : WindowHabit<ProgressionFeaturesUnitedWindow>
{
    public override async Task Run(GameDriver driver, Random random)
    {
        await driver.Wait(0.5);
        if (WindowCatalog.Top is ProgressionFeaturesUnitedWindow)
            await (driver.Find(LoginRewardHabit.ClaimButton) is { } claim ? driver.Click(claim) : driver.CloseTop());
    }
}
