using Embermoor.Engine;
using Harness;
using Playtest.Routes;

namespace Playtest.Habits;

/// <summary>Runs one habit at a time. A habit that fails logs an error.</summary>
internal sealed class HabitRunner(IReadOnlyList<Habit> habits, PlayStyle style, GameDriver driver, Random random, PlayStats stats)
{
    private const double SecondsToRead = 1, SecondsBetweenLooks = 0.9;

    /// <summary>Keeps a habit whose reason doesn't go away from filling the whole session.</summary>
    private const double MinutesBetweenRuns = 0.5;

    /// <summary>Then a newcomer goes back to where the tutorial has made him stronger.</summary>
    private const int DeathsToRemember = 2;

    private readonly Dictionary<Habit, double> _notBefore = [];
    private Task _running = Task.CompletedTask;
    private double _nextLook;

    /// <summary>
    /// Was due when a window came first, such as the arena's after a duel. At home it goes next, since its pause has begun without a visit.
    /// </summary>
    private Habit? _putOff;

    public bool IsBusy => !_running.IsCompleted;

    /// <param name="isSafe">No enemy is in sight.</param>
    /// <returns>Whether the bot is busy with the interface now.</returns>
    public bool Update(bool isSafe)
    {
        if (IsBusy)
            return true;

        if (WindowCatalog.Top is { } window)
            _running = Run(habits.OfType<WindowHabit>().FirstOrDefault(habit => habit.Window.IsInstanceOfType(window)));
        else if (isSafe && driver.IsInField && !ClosedFightRoute.IsOn && FindDue() is { } due)
            _running = Run(due);
        return IsBusy;
    }

    private Habit? FindDue()
    {
        if (stats.Minutes < _nextLook)
            return null;

        var due = (HubWalk.IsAtHome ? _putOff : null) ?? habits.FirstOrDefault(IsDue);
        _putOff = null;
        _nextLook = due == null ? stats.Minutes + SecondsBetweenLooks / 60 : 0;
        return due;
    }

    private bool IsDue(Habit habit) =>
        stats.Minutes >= _notBefore.GetValueOrDefault(habit) && Knows(habit) && habit.IsDue(driver, stats);

    private bool Knows(Habit habit) => style != PlayStyle.Newcomer || habit is TutorialHabit || QuestPanel.PointsAt(habit)
        || stats.Deaths >= DeathsToRemember && habit is InventoryHabit or ArmourerHabit or TalentHabit or FusionHabit;

    /// <param name="habit">Null reads the open window and closes it.</param>
    private async Task Run(Habit? habit)
    {
        driver.Walk(default);
        try
        {
            if (habit is not (null or WindowHabit) && await HasBrushedSomeone())
            {
                _putOff = habit;
                return;
            }

            await (habit?.Run(driver, random) ?? ReadAndClose());
        }
        catch (DriverException) when (habit is not WindowHabit && HasOwnHabit(WindowCatalog.Top))
        {
            // A window such as the level-up came in between.
        }
        catch (Exception error) when (!Application.IsQuitting)
        {
            Log.Error($"{habit?.GetType().Name ?? "The bot"} failed at minute {stats.Minutes:0}, "
                + $"with {driver.WhatHoldsTheGame ?? "nothing open"}: {(error is DriverException ? error.Message : error)}");
        }

        if (habit != null)
            _notBefore[habit] = stats.Minutes + MinutesBetweenRuns;

        // Another window may have waited for this one. It comes a few frames later.
        if (habit is WindowHabit)
            _nextLook = stats.Minutes + SecondsBetweenLooks / 60;
    }

    /// <summary>In the hub the last step may have led into a person's zone, whose window opens a moment later.</summary>
    private async Task<bool> HasBrushedSomeone() =>
        HubWalk.IsAtHome && await driver.TryUntil(() => WindowCatalog.Top != null, HubWalk.SecondsToAnswer);

    private bool HasOwnHabit(Component? window) => habits.OfType<WindowHabit>().Any(habit => habit.Window.IsInstanceOfType(window));

    private async Task ReadAndClose()
    {
        var window = WindowCatalog.Top;
        await driver.Wait(SecondsToRead);
        for (var attempt = 0; WindowCatalog.Top == window; attempt++)
        {
            if (attempt == 30)
                throw new DriverException($"{window} doesn't close");

            await driver.CloseTop(attempt);
            await driver.TryUntil(() => WindowCatalog.Top != window, seconds: 1);
        }
    }
}
