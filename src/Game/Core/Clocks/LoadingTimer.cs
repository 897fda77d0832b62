using System.Diagnostics;

namespace Embermoor.Core.Clocks;

/// <summary>Measures how long the player waits from the start of the program until the first chapter is loaded.</summary>
public static class LoadingTimer
{
    private static readonly Stopwatch Timer = new();

    public static void Start() => Timer.Start();

    /// <summary>Ends the measurement and returns the loading time. Further calls return the same time.</summary>
    public static TimeSpan Stop()
    {
        Timer.Stop();
        return Timer.Elapsed;
    }
}
