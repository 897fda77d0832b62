using Embermoor.Core.Startup;
using Embermoor.Meta.Talents.Views;
using Harness;

namespace Playtest.Habits;

/// <summary>Learns a few talents at each visit, so that crystals are left for other things.</summary>
internal sealed class TalentHabit : HubErrandHabit<TalentsScreen>
{
    private const int MostLessons = 3;

    protected override string Person => "Sage";

    protected override bool HasErrand(GameCore game) => !QuestPanel.WantsSavings && game.TalentManager.CanUpgradeAnyTalent;

    protected override async Task DoErrand(GameDriver driver, TalentsScreen window, Random random)
    {
        // Glory closes the window for its choice.
        for (var lesson = 0; lesson < MostLessons && window.IsActive && HasErrand(driver.Game); lesson++)
        {
            await driver.Click("Step/Upgrade");
            await driver.Until(() => WindowCatalog.Top != window, "the roll has ended", seconds: 8);
            if (WindowCatalog.Top is TalentsUpgradeView)
                await driver.Click("Continue");
        }
    }
}
