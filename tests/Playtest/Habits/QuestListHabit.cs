using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.Achievements.Views;
using Embermoor.Meta.DailyQuests;
using Embermoor.Meta.DailyQuests.Views;
using Embermoor.Meta.Economy.Rewards.Views;
using Embermoor.UI.Unlocks;
using Harness;

namespace Playtest.Habits;

/// <summary>Claims the rows of a list, in its tab of the progress window and in its own window by turns.</summary>
/// <param name="feature">What the names of its tab and of its small button begin with.</param>
internal abstract class QuestListHabit<TView>(string feature, string unlockKey) : Habit where TView : Component
{
    private const string ProgressButton = "ProgressButton";

    private int _visits;

    public sealed override bool IsDue(GameDriver driver, PlayStats stats) =>
        driver.Game.BattleManager.Progression.Level >= driver.Game.DefsManager.CommonData.UnlockUIButtons.GetLevel(unlockKey)
        && IsAnythingWaiting(driver.Game) && driver.Find(ProgressButton) != null;

    public sealed override async Task Run(GameDriver driver, Random random)
    {
        // The quests' small button comes with the first click on the large one.
        if (_visits++ % 2 == 0 || !driver.Game.ShopManager.IsDailyQuestOnceAvailable)
        {
            await driver.Click(ProgressButton);
            await driver.Click($"{feature}Tab");
        }
        else
        {
            await driver.Hover(driver.Find(ProgressButton)!);
            await driver.Wait(0.3);
            await driver.Click($"{feature}Button");
        }

        await driver.Until(() => Widgets.AllVisible<TView>().Count > 0, $"the list of {feature} shows");
        await driver.Wait(0.5);
        while (driver.Find("Rows/Claim") is { } claim)
        {
            await driver.Click(claim);
            await driver.Wait(0.3);
        }

        await ClaimTheRest(driver);
    }

    protected abstract bool IsAnythingWaiting(GameCore game);
    protected virtual Task ClaimTheRest(GameDriver driver) => Task.CompletedTask;
}

internal sealed class AchievementsHabit() : QuestListHabit<AchievementsViewController>("Achievements", "achievements")
{
    protected override bool IsAnythingWaiting(GameCore game) => game.AchievementManager.HasRewardToClaim;
}

internal sealed class DailyQuestsHabit() : QuestListHabit<DailyQuestsViewController>("DailyQuests", "daily_quests")
{
    protected override bool IsAnythingWaiting(GameCore game) => game.DailyQuestsManager is var quests
        && (quests.HasNotTakenExperienceForFreeQuest || quests.HasNotTakenBattlePassExperience || quests.HasNotCollectedProgressReward
            || (quests.HasNotTakenExperienceForAdsQuest && !IsThrifty));

    protected override async Task ClaimTheRest(GameDriver driver)
    {
        var quests = driver.Game.DailyQuestsManager;
        if (!IsThrifty && driver.Find("Rows/Watch") is { } watch)
        {
            await driver.Click(watch);
            await driver.TryUntil(() => !quests.HasNotTakenExperienceForAdsQuest, seconds: 10);
        }

        foreach (var (index, _) in quests.Rewards.Index().Where(chest => chest.Item.Status == RewardStatus.Opened))
        {
            await driver.Click($"Chest{index + 1}");
            var popup = await driver.WaitFor<RewardPopup>();
            await driver.Until(() => !popup.IsRevealing, "all prizes are shown");
            await driver.Click("Continue");
            await driver.Until(() => !popup.IsLive, "the prizes are gone");
        }
    }
}
