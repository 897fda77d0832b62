using Embermoor.Meta.DailyQuests.Views;

namespace Harness.Tour.Samples;

internal sealed class MilestoneHintSample : WindowSample<DailyQuestsWindow>
{
    public override string State => "Hint";

    public override async Task Open(GameDriver driver)
    {
        await driver.Show(new DailyQuestsWindowData());
        await driver.Click("Chest5");
    }
}
