namespace Playtest;

/// <summary>Compares the heap at the end of each sitting with that of the warm game.</summary>
internal sealed class MemoryWatch
{
    /// <summary>Windows, monsters and the map's chart are loaded when first needed, which is no leak.</summary>
    private const double MinutesOfWarmingUp = 59;

    private long _warm, _most;

    /// <summary>Null unless a second sitting has ended after the warm-up.</summary>
    public double? Growth => _most == 0 ? null : _most / (double)_warm;

    /// <returns>In bytes.</returns>
    public long Measure(double minutes)
    {
        // At this speed a chart is painted for minutes of game time, and what its worker holds meanwhile is no growth.
        SpinWait.SpinUntil(AreWorkersIdle, TimeSpan.FromSeconds(5));
        var bytes = GC.GetTotalMemory(forceFullCollection: true);
        if (_warm > 0)
            _most = Math.Max(_most, bytes);
        else if (minutes >= MinutesOfWarmingUp)
            _warm = bytes;
        return bytes;
    }

    private static bool AreWorkersIdle()
    {
        ThreadPool.GetMaxThreads(out var all, out _);
        ThreadPool.GetAvailableThreads(out var idle, out _);
        return idle == all && ThreadPool.PendingWorkItemCount == 0;
    }
}
