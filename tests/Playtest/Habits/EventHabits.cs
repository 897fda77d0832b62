using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.DailyQuests;
using Embermoor.Modes.Festivals.MiniGames;
using Embermoor.Modes.Festivals.Views;
using Embermoor.Modes.RecurringEvents;
using Embermoor.Modes.RecurringEvents.Views;
using Harness;
using static Embermoor.Modes.Festivals.FestivalMiniGamesManager;

namespace Playtest.Habits;

/// <summary>Claims the week's challenges at the herald, and spends the tokens at once.</summary>
internal sealed class HeraldHabit : HubErrandHabit<RecurringEventsAchievementsWindow>
{
    protected override string Person => "Herald";

    protected override bool HasErrand(GameCore game) =>
        game.RecurringEventsManager.HasNotWatchedEvent() || EventWindow.CanExchange(game, game.RecurringEventsManager);

    protected override Task DoErrand(GameDriver driver, RecurringEventsAchievementsWindow window, Random random) =>
        EventWindow.ClaimAndExchange(driver, window, random);
}

internal sealed class FestivalHabit : Habit
{
    public override bool IsDue(GameDriver driver, PlayStats stats) =>
        (driver.Game.FestivalManager.IsAvailableReward() || EventWindow.CanExchange(driver.Game, driver.Game.FestivalManager))
        && driver.Find("FestivalButton") != null;

    public override async Task Run(GameDriver driver, Random random)
    {
        await driver.Click("FestivalButton");
        var window = await driver.WaitFor<FestivalAchievementsWindow>();
        await EventWindow.ClaimAndExchange(driver, window, random);
        foreach (var (chest, milestone) in driver.FindAll("FestivalMilestone").Zip(driver.Game.FestivalManager.GetMilestoneData()))
        {
            if (milestone.Status == RewardStatus.Opened)
                await EventWindow.TakePrize(driver, window, chest, random);
        }
    }
}

/// <summary>The fight itself is the work of <see cref="Routes.ClosedFightRoute"/>.</summary>
internal sealed class PinataHabit : HubErrandHabit<FestivalMiniGamesInfoWindow>
{
    protected override string Person => "PinataReveller";

    protected override bool HasErrand(GameCore game) => game.FestivalMiniGamesManager.IsMiniGameEnterAvailable(MiniGameType.Pinata);

    protected override async Task DoErrand(GameDriver driver, FestivalMiniGamesInfoWindow window, Random random)
    {
        await driver.Click("Yes");
        await driver.Until(() => FestivalMiniGameController.Instance.PinataPen.Boss != null, "the pinata is put up");
    }
}

internal sealed class PinataResultHabit : WindowHabit<FestivalMiniGamesWindow>
{
    public override async Task Run(GameDriver driver, Random random)
    {
        await driver.Wait(1);
        await driver.CloseAll();
    }
}

/// <summary>Starts the game. The hiders are then errands on the bot's way.</summary>
internal sealed class HideAndSeekHabit : HubErrandHabit
{
    protected override string Person => "HideAndSeekReveller";
    protected override bool HasArrived => !HasErrand(GameCore.Instance);

    protected override bool HasErrand(GameCore game) => game.FestivalMiniGamesManager.IsMiniGameEnterAvailable(MiniGameType.HideAndSeek);
    protected override Task DoErrand(GameDriver driver, Random random) => driver.Wait(1);
}

internal static class EventWindow
{
    public static bool CanExchange(GameCore game, IExchanger exchanger) => exchanger.GetExchangeData().Any(entry =>
        exchanger.FindExchangeState(entry.ID)?.AvailableCount > 0 && game.CurrencyManager.CanSpend(exchanger.Currency, entry.ExchangeCost));

    public static async Task ClaimAndExchange(GameDriver driver, Component window, Random random)
    {
        await driver.Until(() => driver.Choices().Count > 0, "the event's window takes clicks");
        while (driver.Find("Claim") is { } claim)
            await driver.Click(claim);

        await driver.Click("ExchangerTab");

        // The list has its layout only in the next frame.
        await driver.Wait(0.5);
        while (driver.FindAll("Buy").FindAll(buy => buy.IsUsable) is [_, ..] offers)
            await TakePrize(driver, window, offers[random.Next(offers.Count)], random);
    }

    public static async Task TakePrize(GameDriver driver, Component window, Control button, Random random)
    {
        await driver.Click(button);
        await new RewardPopupHabit().Run(driver, random);
        await driver.Until(() => WindowCatalog.Top == window, "the prize is closed");
    }
}
