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
        await driver.Show(new FortuneTellerWindowData());
    }

    /// <summary>The only way out is to turn the wheel, which takes seconds.</summary>
    public override Task Close(GameDriver driver) => driver.Push(new HideActiveBattleWindowEvent());
}

/// <summary>After the free wheel has turned, so the fortune teller also says what was won.</summary>
internal sealed class SpecialWheelSample : FortuneTellerSample
{
    public override string State => "Special";

    public override async Task Open(GameDriver driver)
    {
        await base.Open(driver);
        await driver.Click("Free/Spin");
        await driver.Until(() => driver.Find("Back") is { IsUsable: true }, "the special wheel is offered", seconds: 15);
    }

    public override Task Close(GameDriver driver) => driver.Click("Back");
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
