using Harness.Monkey;
using Harness.Saves;

namespace Playtest;

internal static class MonkeySession
{
    /// <summary>A long run is many games with seeds of their own, so that a fault repeats without the hours before it.</summary>
    private const double MinutesPerGame = 40;
    private const int SeedStep = 1000;

    /// <param name="minutes">Shared among the saves.</param>
    /// <param name="only">Null plays from a save of each age.</param>
    /// <returns>The exit code.</returns>
    public static int Play(int seed, double minutes, SaveAge? only, bool printsActions)
    {
        var report = new MonkeyReport { OnAction = printsActions ? Console.WriteLine : null };
        var ages = only is { } age ? [age] : Enum.GetValues<SaveAge>();
        var minutesPerAge = minutes / ages.Length;
        for (var round = 0; round * MinutesPerGame < minutesPerAge; round++)
        {
            foreach (var each in ages)
                PlayGame(seed + round * SeedStep, each, Math.Min(MinutesPerGame, minutesPerAge - round * MinutesPerGame), report);
        }

        Console.WriteLine(FormattableString.Invariant($"hours_played: {minutes / 60:0.##}"));
        Console.WriteLine($"actions: {report.Actions}");
        Console.WriteLine($"games_killed: {report.Kills}");
        Console.WriteLine($"kills_compared: {report.KillsCompared}");
        Console.WriteLine($"payments: {report.Payments}");
        PlayStats.PrintWindows(report.WindowsSeen);
        Console.WriteLine($"errors_logged: {report.Errors}");
        Console.WriteLine($"faults: {report.Faults.Count()}");
        Console.WriteLine($"stuck: {report.Stuck}");
        Console.WriteLine($"seed: {seed}");
        return report.Faults.Any() ? 1 : 0;
    }

    private static void PlayGame(int seed, SaveAge age, double minutes, MonkeyReport report)
    {
        var known = report.Faults.Count();
        new MonkeyRun(seed, age, report).Play(minutes);
        Console.WriteLine(FormattableString.Invariant($"played --seed {seed} --save {age} --minutes {minutes:0.##}"));
        foreach (var fault in report.Faults.Skip(known))
            Console.WriteLine($"FAULT {fault}");
    }
}
