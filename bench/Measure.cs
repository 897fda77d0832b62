using System.Diagnostics;

namespace Bench;

internal static class Measure
{
    /// <summary>Bytes that one call allocates on this thread, on average.</summary>
    public static double Bytes(int calls, Action call)
    {
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < calls; i++)
            call();
        return (GC.GetAllocatedBytesForCurrentThread() - before) / (double)calls;
    }

    /// <summary>Seconds of one call in the best of several rounds: other programs can only make it slower.</summary>
    public static double Best(int calls, Action call, int rounds = 12)
    {
        var best = double.MaxValue;
        for (var round = 0; round < rounds; round++)
            best = Math.Min(best, Once(calls, call));
        return best;
    }

    /// <summary>How much longer one thing takes than another. They alternate, so that a busy moment hits both.</summary>
    public static double Ratio(int calls, Action one, Action other, int rounds = 40)
    {
        double first = double.MaxValue, second = double.MaxValue;
        for (var round = 0; round < rounds; round++)
        {
            first = Math.Min(first, Once(calls, one));
            second = Math.Min(second, Once(calls, other));
        }

        return first / second;
    }

    public static double Once(int calls, Action call)
    {
        var start = Stopwatch.GetTimestamp();
        for (var i = 0; i < calls; i++)
            call();
        return Stopwatch.GetElapsedTime(start).TotalSeconds / calls;
    }
}
