using Embermoor.Battle.Actors.Visitors;
using Embermoor.Battle.Logic.Visitors;
using Embermoor.Battle.UI.Windows.Visitors;
using Embermoor.Battle.UI.Windows.Visitors.FortuneWheel;
using Embermoor.Meta.Economy.Rewards;
using Embermoor.Meta.Roulette.Views;
using Embermoor.UI.Windows;

namespace Harness.Tour.Samples;

internal class FortuneTellerSample : WindowSample<FortuneTellerWindow>
{
    public override async Task Open(GameDriver driver)
    {
        driver.Game.BattleManager.OnLuckyWheelClosed();
        await driver.Push(new ShowNpcEvent_Debug(NpcType.FortuneTeller));
        Scenes.Find<NpcMetaController>()!.HideAllNpc();
        BeforeOpening(driver.Game);
        await driver.Show(new FortuneTellerWindowData());
    }

    /// <summary>The only way out is to turn the wheel, which takes seconds.</summary>
    public override Task Close(GameDriver driver) => driver.Push(new HideActiveBattleWindowEvent());

    protected virtual void BeforeOpening(GameCore game) { }
}

internal sealed class SpecialWheelSample : FortuneTellerSample
{
    public override string State => "Special";

    public override Task Close(GameDriver driver) => driver.Click("Back");

    protected override void BeforeOpening(GameCore game) => game.BattleManager.NpcControl.OnWheelTurned();
}

internal sealed class RouletteRewardSample : WindowSample<RouletteRewardOpenView>
{
    public override async Task Open(GameDriver driver)
    {
        await driver.Show(new EquipmentRouletteWindowData());
        var window = await driver.WaitFor<EquipmentRouletteWindow>();
        var reward = driver.Game.CoreLogicManager.GetManager<RewardsManager>()!.ConvertToReward([new("crossbow_epic", 1)]);
        window.GetInChildren<RouletteRewardOpenView>(inactiveToo: true)!.Show(reward);
    }
}
