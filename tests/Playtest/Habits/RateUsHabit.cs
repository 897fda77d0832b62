using Embermoor.Engine;
using Embermoor.Services.Platform.Rating;
using Embermoor.UI.Kit.Lists;
using Harness;

namespace Playtest.Habits;

/// <summary>Gives three to five stars after a boss, and hands in the form if one comes.</summary>
internal sealed class RateUsHabit : WindowHabit<RateUsBattleWindow>
{
    public override async Task Run(GameDriver driver, Random random)
    {
        var window = await driver.WaitFor<RateUsBattleWindow>();
        await driver.Until(() => window.WindowFrame.IsOpen, "the prompt takes clicks");
        var stars = random.Next(3, 6);
        await driver.Click(HeadlessHost.CentreOf(Widgets.Visible<RateUsStarSelector>(window.Object)[stars - 1].Object));
        await driver.Click("Rate");
        if (stars < 5)
            await driver.Click("Form/Yes");
        await driver.Until(() => !window.IsActive, "the prompt closes");
    }
}
