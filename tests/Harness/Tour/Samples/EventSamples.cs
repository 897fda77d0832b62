using Embermoor.Meta.Economy;
using Embermoor.Meta.Statistics;
using Embermoor.Modes.Festivals.MiniGames;
using Embermoor.Modes.Festivals.Views;
using Embermoor.Modes.RecurringEvents.Views;
using Harness.Saves;
using static Embermoor.Modes.Festivals.CompleteFestivalPinataMiniGameEvent;

namespace Harness.Tour.Samples;

internal sealed class FestivalSample : WindowSample<FestivalAchievementsWindow>
{
    public override async Task Open(GameDriver driver)
    {
        if (!driver.Game.FestivalManager.IsFestivalAchievementsActive())
        {
            // The days that pass bring windows of their own.
            FestivalPreset.MoveClockIntoFestival(driver.Game);
            await driver.Wait(2);
            await driver.CloseAll();
        }

        driver.Game.FestivalManager.FindExchangeState(driver.Game.FestivalManager.GetExchangeData()[1].ID)!.AvailableCount = 0;
        await driver.Show(new FestivalAchievementsWindowData());
    }
}

internal sealed class RecurringEventSample : WindowSample<RecurringEventsAchievementsWindow>
{
    public override Task Open(GameDriver driver)
    {
        driver.Game.StatisticsManager.StatisticsObserver.IncreaseStatistic(GameStatistics.EnterDungeon, 4);
        driver.Game.StatisticsManager.StatisticsObserver.IncreaseStatistic(GameStatistics.KillBoss, 3);
        return driver.Show(new RecurringEventsAchievementsWindowData());
    }
}

/// <summary>Only the events' own manager sees the clock move, since that would change the other samples' game.</summary>
internal sealed class BetweenEventsSample : WindowSample<RecurringEventsAchievementsWindow>
{
    private bool _wasRunning;
    private long _tokens;

    public override string State => "Between";

    public override Task Open(GameDriver driver)
    {
        _wasRunning = driver.Game.RecurringEventsManager.HasActiveEvent;
        _tokens = driver.Game.CurrencyManager.GetCurrencyAmount(CurrencyType.RecurringCurrency);
        PassUntil(driver.Game, isRunning: false);
        return driver.Show(new RecurringEventsAchievementsWindowData());
    }

    public override async Task Close(GameDriver driver)
    {
        await driver.CloseTop();
        PassUntil(driver.Game, _wasRunning);

        // An event that ends takes them away.
        var currencies = driver.Game.CurrencyManager;
        var lost = _tokens - currencies.GetCurrencyAmount(CurrencyType.RecurringCurrency);
        currencies.AddCurrencyAmount(CurrencyType.RecurringCurrency, lost, null);
    }

    private static void PassUntil(GameCore game, bool isRunning)
    {
        var (events, time) = (game.RecurringEventsManager, game.CoreLogicManager.Time);
        var now = time.AppendedTime;
        for (; events.HasActiveEvent != isRunning; time.AppendedTime++)
            events.Tick(time.GetTimestamp());

        time.AppendedTime = now;
    }
}

internal sealed class FestivalGamesSample : WindowSample<FestivalMiniGamesInfoWindow>
{
    public override Task Open(GameDriver driver) => driver.Show(new FestivalMiniGamesInfoWindowData(() => { }));
}

internal sealed class PinataWonSample : WindowSample<FestivalMiniGamesWindow>
{
    public override Task Open(GameDriver driver) => driver.Show(new FestivalMiniGamesWindowData(new(true, CompleteType.Win)));
}

internal sealed class PinataLostSample : WindowSample<FestivalMiniGamesWindow>
{
    public override string State => "Lost";

    public override Task Open(GameDriver driver) => driver.Show(new FestivalMiniGamesWindowData(new(false, CompleteType.TimeIsUp)));
}
