using Embermoor.Core.Startup;
using Harness;

namespace Playtest.Habits;

/// <summary>
/// Something that the bot does with the interface, by pointer and keys alone. Habits are found by reflection, and live across restarts.
/// Whatever one leaves open is closed afterwards.
/// </summary>
internal abstract class Habit
{
    private const int LevelOfLastOffer = 45;

    /// <summary>With <c>--thrifty</c> a habit spends no marks and watches no intermission.</summary>
    protected bool IsThrifty { get; private set; }

    /// <summary>Marks go to what speeds the hero up, the subscription and the chapters' offers, until the last of these is past.</summary>
    protected bool HasSpareMarks => !IsThrifty && GameCore.Instance.BattleManager.Progression.Level > LevelOfLastOffer;

    public static List<Habit> CreateAll(bool isThrifty)
    {
        var habits = Discovery.CreateAll<Habit>().OrderByDescending(habit => habit is TutorialHabit).ToList();
        habits.ForEach(habit => habit.IsThrifty = isThrifty);
        return habits;
    }

    /// <summary>Asked while no window is open and no enemy is in sight. It may read the rules, as a player reads a badge.</summary>
    public abstract bool IsDue(GameDriver driver, PlayStats stats);

    public abstract Task Run(GameDriver driver, Random random);
}

/// <summary>What the bot does when a window has opened by itself. Without such a habit it closes the window.</summary>
internal abstract class WindowHabit : Habit
{
    public abstract Type Window { get; }

    public sealed override bool IsDue(GameDriver driver, PlayStats stats) => false;
}

internal abstract class WindowHabit<T> : WindowHabit
{
    public sealed override Type Window => typeof(T);
}
