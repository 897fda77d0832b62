using Harness.Monkey;
using Harness.Saves;

namespace Playtest;

internal static class MonkeySession
{
    /// <param name="minutes">Shared among the saves.</param>
    /// <param name="only">Null plays from a save of each age.</param>
    /// <returns>The exit code.</returns>
    public static int Play(int seed, double minutes, SaveAge? only, bool printsActions)
    {
        var report = new MonkeyReport { OnAction = printsActions ? Console.WriteLine : null };
        var ages = only is { } age ? [age] : Enum.GetValues<SaveAge>();
        foreach (var each in ages)
            new MonkeyRun(seed, each, report).Play(minutes / ages.Length);

        foreach (var fault in report.Faults)
            Console.WriteLine($"FAULT {fault}");
        Console.WriteLine($"actions: {report.Actions}");
        Console.WriteLine($"games_killed: {report.Kills}");
        Console.WriteLine($"payments: {report.Payments}");
        PlayStats.PrintWindows(report.WindowsSeen);
        Console.WriteLine($"errors_logged: {report.Errors}");
        Console.WriteLine($"faults: {report.Faults.Count()}");
        Console.WriteLine($"stuck: {report.Stuck}");
        Console.WriteLine($"seed: {seed}");
        return report.Faults.Any() ? 1 : 0;
    }
}
