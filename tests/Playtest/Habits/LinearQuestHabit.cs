using Embermoor.Core.Startup;
using Harness;

namespace Playtest.Habits;

/// <summary>Claims the quest on the HUD, and those after it that are finished already.</summary>
internal sealed class LinearQuestHabit : Habit
{
    private const string Claim = "quest_claim";

    private PlayStats _stats = null!;

    public override bool IsDue(GameDriver driver, PlayStats stats)
    {
        _stats = stats;
        return driver.Game.LinearQuestsManager.LinearQuestObserver.IsFinished && driver.Find(Claim) != null;
    }

    public override async Task Run(GameDriver driver, Random random)
    {
        var quests = driver.Game.LinearQuestsManager;
        while (driver.IsInField && driver.Find(Claim) is { } button)
        {
            var quest = quests.GetCurrent()!;
            await driver.Click(button);
            await driver.Until(() => quests.GetCurrent() != quest, "the quest is claimed");
            _stats.Tell($"claims the quest {quest.GameStatistic} {quest.Requirement}");
        }
    }
}
