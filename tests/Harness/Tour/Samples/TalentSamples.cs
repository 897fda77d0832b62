using Embermoor.Meta.Talents;
using Embermoor.Meta.Talents.Views;

namespace Harness.Tour.Samples;

internal sealed class TalentResultSample : WindowSample<TalentsUpgradeView>
{
    public override async Task Open(GameDriver driver)
    {
        await driver.Show(new TalentsWindowData());
        var result = WindowCatalog.Top!.GetInChildren<TalentsUpgradeView>(inactiveToo: true)!;
        result.Show(TalentType.Agile);
        await driver.Until(() => result.WindowFrame.CanClose, "the talent has appeared");
    }
}
