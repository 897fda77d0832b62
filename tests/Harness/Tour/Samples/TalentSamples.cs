using Embermoor.Meta.Talents;
using Embermoor.Meta.Talents.Views;

namespace Harness.Tour.Samples;

internal sealed class TalentResultSample : WindowSample<TalentsUpgradeView>
{
    public override async Task Open(GameDriver driver)
    {
        await driver.Show(new TalentsWindowData());
        (await driver.WaitFor<TalentsScreen>()).ShowResult(TalentType.Agile);
        var result = await driver.WaitFor<TalentsUpgradeView>();
        await driver.Until(() => result.WindowFrame.CanClose, "the talent has appeared");
    }
}
