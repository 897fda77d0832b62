using Embermoor.Battle.UI.Windows.Choices;

namespace Harness.Tour.Samples;

internal sealed class LevelUpSample : WindowSample<LevelUpWindow>
{
    public override Task Open(GameDriver driver)
    {
        driver.Game.BattleManager.State.LevelUpState!.AdditionalLevelUpCount++;
        return driver.Show(LevelUpWindowData.Default);
    }
}
