using Embermoor.Services.Platform.Rating;
using Embermoor.UI.Kit.Lists;

namespace Harness.Tour.Samples;

internal sealed class RateUsSample : WindowSample<RateUsBattleWindow>
{
    public override Task Open(GameDriver driver) => OpenAndChoose(driver, stars: 4);

    public static async Task OpenAndChoose(GameDriver driver, int stars)
    {
        await driver.Show(new RateUsBattleWindowData());
        var window = await driver.WaitFor<RateUsBattleWindow>();
        await driver.Until(() => window.WindowFrame.IsOpen, "the prompt takes clicks");
        await driver.Click(Box.Of(Widgets.Visible<RateUsStarSelector>(window.Object)[stars - 1].Object).Centre);
    }
}

internal sealed class RateUsFeedbackSample : WindowSample<RateUsProblemFeedbackWindow>
{
    public override bool ClosesParent => true;

    public override async Task Open(GameDriver driver)
    {
        await RateUsSample.OpenAndChoose(driver, stars: 3);
        await driver.Click("Rate");
    }
}
