using Playtest.Routes;

namespace Playtest;

/// <summary>Compares the heap at the end of a sitting with that in its middle, when the game is warm.</summary>
internal sealed class MemoryWatch
{
    private long _warm;
    private int _warmChapter;

    /// <summary>The worst of all sittings. Those in which another chapter was loaded meanwhile don't count.</summary>
    public double? Growth { get; private set; }

    /// <summary>In bytes.</summary>
    public long Last { get; private set; }
    public long Most { get; private set; }

    public void MeasureWarm() => (_warm, _warmChapter) = (Measure(), Land.CurrentNumber);

    public void MeasureEnd()
    {
        Measure();
        if (_warm > 0 && _warmChapter == Land.CurrentNumber)
            Growth = Math.Max(Growth ?? 0, Last / (double)_warm);
        _warm = 0;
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
