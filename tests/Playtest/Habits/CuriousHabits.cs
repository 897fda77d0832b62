using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.BattlePass.Views;
using Embermoor.Meta.BattlePass.Views.Track;
using Embermoor.UI.Kit.Overlays;
using Harness;
using Playtest.Routes;

namespace Playtest.Habits;

/// <summary>Looks once into a corner that nothing leads to, some time after it has opened.</summary>
internal abstract class CuriousHabit(int fromLevel) : Habit
{
    private bool _isDone;

    public sealed override bool IsDue(GameDriver driver, PlayStats stats) => !_isDone && stats.Level >= fromLevel && HubWalk.IsAtHome;

    public sealed override async Task Run(GameDriver driver, Random random)
    {
        _isDone = true;
        await Look(driver);
        await driver.Wait(1);
        await driver.CloseAll();
    }

    protected abstract Task Look(GameDriver driver);
}

internal sealed class PrivacyHabit() : CuriousHabit(fromLevel: 10)
{
    protected override async Task Look(GameDriver driver)
    {
        await driver.Click("Settings");
        await driver.Click("Privacy");
    }
}

internal sealed class RestorePurchasesHabit() : CuriousHabit(fromLevel: 22)
{
    protected override async Task Look(GameDriver driver)
    {
        await driver.Click("Settings");
        await driver.Click("Restore");
        await driver.WaitFor<TextPopup>();
    }
}

internal sealed class SkinsHabit() : CuriousHabit(fromLevel: 15)
{
    protected override async Task Look(GameDriver driver)
    {
        await driver.ShowHero(driver.Game.HeroesManager.CurrentHero);
        await driver.Click("Skins");
    }
}

internal sealed class TarotLegendHabit() : CuriousHabit(fromLevel: 16)
{
    protected override async Task Look(GameDriver driver)
    {
        await driver.OpenTarot();
        await driver.Click("Legend");
    }
}

internal sealed class DailyBoxesHabit() : CuriousHabit(fromLevel: 20)
{
    protected override async Task Look(GameDriver driver)
    {
        await driver.Click("ShopButton");
        await driver.Click("DailyBoxesSection/About");
    }
}

internal sealed class PassLevelsHabit() : CuriousHabit(fromLevel: 18)
{
    protected override async Task Look(GameDriver driver)
    {
        await driver.Click("BattlePassButton");
        await driver.Wait(1);
        if (driver.Find("BuyLevels") is { } levels)
            await driver.Click(levels);
    }
}

internal sealed class PassPrizeHabit() : CuriousHabit(fromLevel: 19)
{
    protected override async Task Look(GameDriver driver)
    {
        await driver.Click("BattlePassButton");
        var window = await driver.WaitFor<BattlePassWindow>();
        await driver.Wait(1);
        if (window.Object.GetAllInChildren<BattlePassRewardView>().FindLast(cell => cell.Entry.Item != null) is { } prize)
            await driver.Click(prize.Get<Control>()!);
    }
}

/// <summary>By then the first week's calendar has given way to the lasting one.</summary>
internal sealed class CalendarHabit() : CuriousHabit(fromLevel: 46)
{
    protected override async Task Look(GameDriver driver)
    {
        await driver.Hover(driver.Find("ProgressButton")!);
        await driver.Wait(0.3);
        if (driver.Find("DailyRewardsButton") is { IsReachable: true } calendar)
            await driver.Click(calendar);
    }
}
