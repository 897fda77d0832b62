/*
 * One row raises the account to a level, and the other moves the clock to the next login reward
 * and opens its window.
 */
using Embermoor.Core.Startup;
using Embermoor.Meta.DailyRewards.Views;
using Embermoor.UI.Windows;

namespace Embermoor.DevTools.Cheats.Providers;

public sealed class DebugAccountLevelProvider() : CheatProvider(CheatPage.Hero, "Account level", "Only upwards; pays each level's gold")
{
    public override void Build(CheatRow row) => row.AddButton("Set", row.AddInput("5"), (int level) =>
    {
        var account = Game.AccountManager.Progression;
        // Adds only the difference: if the level needs 900 and the account has 250, it adds 650.
        account.AddExperience(account.GetExperienceForLevel(level) - account.Experience);
    });
}

public sealed class DebugShowDailyRewardWindowCheat() : CheatProvider(CheatPage.World, "Login reward", "Travels to the next one")
{
    public override void Build(CheatRow row) => row.AddButton("Next day", () =>
    {
        var weekly = Game.DailyRewardsRegularManager;
        // The cast drops the part of an hour and 1 is added, so the clock passes the moment: 5.4
        // hours left become 6.
        TimeToolCheat.CheatsAppendTime((int)weekly.CurrentCalendar.GetLeftTimeToNextReward().TotalHours + 1);
        Game.EventManager.PushEvent(
            new BattleShowWindowEvent(weekly.IsRunning ? DailyRewardsRegularWindowData.Default : DailyRewardsStartWindowData.Default));
    });
}
