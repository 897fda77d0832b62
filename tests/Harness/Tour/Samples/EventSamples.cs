using Embermoor.Meta.Statistics;
using Embermoor.Modes.Festivals.MiniGames;
using Embermoor.Modes.Festivals.Views;
using Embermoor.Modes.RecurringEvents;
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

/// <summary>Takes the running event away for a moment, since a clock that is moved on would change the other samples' game.</summary>
internal sealed class BetweenEventsSample : WindowSample<RecurringEventsAchievementsWindow>
{
    private (RecurringEvent? Active, RecurringEvent? Next) _real;

    public override string State => "Between";

    public override Task Open(GameDriver driver)
    {
        var events = driver.Game.RecurringEventsManager;
        _real = (events.ActiveEvent, events.NextEvent);
        Set(events, null, _real.Next ?? _real.Active! with { Start = _real.Active.End.AddHours(6) });
        return driver.Show(new RecurringEventsAchievementsWindowData());
    }

    public override async Task Close(GameDriver driver)
    {
        await driver.CloseTop();
        Set(driver.Game.RecurringEventsManager, _real.Active, _real.Next);
    }

    private static void Set(RecurringEventsManager events, RecurringEvent? active, RecurringEvent? next)
    {
        typeof(RecurringEventsManager).GetProperty(nameof(events.ActiveEvent))!.SetValue(events, active);
        typeof(RecurringEventsManager).GetProperty(nameof(events.NextEvent))!.SetValue(events, next);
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
