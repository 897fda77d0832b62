using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.Merchants.Views;
using Harness;
using Playtest.Routes;

namespace Playtest.Habits;

/// <summary>Something to do with a person in the hub: the bot walks up to him when it is at home, does it, and steps away again.</summary>
internal abstract class HubErrandHabit : Habit
{
    private double _nextVisit;

    /// <summary>The name of his place among the hub's People.</summary>
    protected abstract string Person { get; }

    /// <summary>The walk is over: his window is open, for instance.</summary>
    protected abstract bool HasArrived { get; }

    protected PlayStats Stats { get; private set; } = null!;

    /// <summary>So that errands whose reasons stay don't keep the bot at home.</summary>
    protected virtual double MinutesBetweenVisits => 4;

    /// <summary>A merchant's shadow doesn't count.</summary>
    protected virtual bool IsThere => HubWalk.ZoneOf(Person) is not (null or ShopSpawnWindowTrigger);

    public sealed override bool IsDue(GameDriver driver, PlayStats stats)
    {
        if (stats.Minutes < _nextVisit || !HubWalk.IsAtHome || !IsThere || !HasErrand(driver.Game))
            return false;

        (_nextVisit, Stats) = (stats.Minutes + MinutesBetweenVisits, stats);
        return true;
    }

    public sealed override async Task Run(GameDriver driver, Random random)
    {
        var walk = new HubWalk(driver, HubWalk.ZoneOf(Person)!);
        await walk.Approach(() => HasArrived);
        await DoErrand(driver, random);
        await driver.CloseAll();
        await walk.Leave();
    }

    /// <summary>Whether he is worth a visit, as a player would know from the marker or the purse.</summary>
    protected abstract bool HasErrand(GameCore game);

    /// <summary>What it leaves open is closed.</summary>
    protected abstract Task DoErrand(GameDriver driver, Random random);
}

/// <summary>For a person whose zone opens a window.</summary>
internal abstract class HubErrandHabit<TWindow> : HubErrandHabit where TWindow : Component
{
    protected sealed override bool HasArrived => WindowCatalog.Open.Any(window => window is TWindow);

    protected sealed override async Task DoErrand(GameDriver driver, Random random)
    {
        var window = WindowCatalog.Open.OfType<TWindow>().First();
        await driver.Until(() => driver.Choices().Count > 0, $"{typeof(TWindow).Name} takes clicks");
        await DoErrand(driver, window, random);
    }

    /// <summary>What it leaves open is closed.</summary>
    protected abstract Task DoErrand(GameDriver driver, TWindow window, Random random);
}
