namespace Embermoor.Engine;

/// <summary>Performance counters, for benchmarks and developers.</summary>
public static class Counters
{
    private static long _allocated;

    private static Runtime Run => Runtime.Current;

    /// <summary>Of the last rendered frame.</summary>
    public static int DrawCalls => Rendering.DrawCalls;

    /// <summary>Instances in the last rendered frame, counted once for each pass that draws them.</summary>
    public static int Instances => Rendering.Instances;

    public static int Bodies => Run.Physics.Bodies.Count;
    public static int Tweens => Run.Tweens.Count;

    /// <summary>Tasks that wait for a frame or a time.</summary>
    public static int Tasks => Run.Waits.Count;

    /// <summary>Why game time is paused.</summary>
    public static IEnumerable<string> Holds => Time.HoldReasons;

    /// <summary>Managed memory allocated by the last frame, rendering included.</summary>
    public static long BytesPerFrame { get; private set; }

    internal static void NextFrame()
    {
        var now = GC.GetAllocatedBytesForCurrentThread();
        BytesPerFrame = now - _allocated;
        _allocated = now;
    }
}
