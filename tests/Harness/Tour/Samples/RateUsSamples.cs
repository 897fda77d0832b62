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

internal class RateUsFeedbackSample : WindowSample<RateUsProblemFeedbackWindow>
{
    public override bool ClosesParent => true;

    public override async Task Open(GameDriver driver)
    {
        await RateUsSample.OpenAndChoose(driver, stars: 3);
        await driver.Click("Rate");
    }
}

internal sealed class FullRateUsFeedbackSample : RateUsFeedbackSample
{
    public override string State => "Full";

    public override async Task Open(GameDriver driver)
    {
        await base.Open(driver);
        await driver.Until(() => driver.Find("Input") != null, "the form is open");
        ((TextField)driver.Find("Input")!).Text = string.Concat(Enumerable.Repeat("Волки на пустоши слишком быстрые. ", 20));
        await driver.Click("Input");
    }

    // The first Escape only ends the typing.
    public override async Task Close(GameDriver driver)
    {
        await driver.Press(Key.Escape);
        await base.Close(driver);
    }
}
