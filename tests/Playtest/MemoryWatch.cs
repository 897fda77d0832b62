using Playtest.Routes;

namespace Playtest;

/// <summary>
/// Compares the heap at the end of a sitting with that in its middle, when the game is warm. A leak that outlives a change of chapter or
/// a restart would raise both, so the end is also compared with the first such middle of the whole game.
/// </summary>
internal sealed class MemoryWatch
{
    /// <summary>What a whole game may reach. It usually stays below 1.1.</summary>
    public const double MostGrowth = 1.2;

    private const double MinutesToWarmUp = 20;

    private long _warm, _firstWarm;
    private int _chapterAtStart;

    /// <summary>The worst of all sittings.</summary>
    public double? Growth { get; private set; }

    /// <summary>In bytes.</summary>
    public long Last { get; private set; }
    public long Most { get; private set; }

    public void BeginSitting() => (_warm, _chapterAtStart) = (0, Land.CurrentNumber);

    public void MeasureWarm(double minutesPlayed)
    {
        _warm = Measure();
        if (_firstWarm == 0 && minutesPlayed >= MinutesToWarmUp)
            _firstWarm = _warm;
    }

    public void MeasureEnd()
    {
        Measure();
        CompareWith(_firstWarm);

        // A new chapter begins with empty pools.
        if (_chapterAtStart == Land.CurrentNumber)
            CompareWith(_warm);
    }

    private void CompareWith(long before)
    {
        if (before > 0)
            Growth = Math.Max(Growth ?? 0, Last / (double)before);
    }

    private long Measure()
    {
        // At this speed a chart is painted for minutes of game time, and what its worker holds meanwhile is no growth.
        SpinWait.SpinUntil(AreWorkersIdle, TimeSpan.FromSeconds(5));
        Last = GC.GetTotalMemory(forceFullCollection: true);
        Most = Math.Max(Most, Last);
        return Last;
    }

    private static bool AreWorkersIdle()
    {
        ThreadPool.GetMaxThreads(out var all, out _);
        ThreadPool.GetAvailableThreads(out var idle, out _);
        return idle == all && ThreadPool.PendingWorkItemCount == 0;
    }
}
