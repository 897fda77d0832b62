namespace Embermoor.Engine;

/// <summary>How much there is to do, for benchmarks and developers.</summary>
public static class Counters
{
    private static long _allocated;

    private static Runtime Run => Runtime.Current;

    /// <summary>Of the last picture.</summary>
    public static int DrawCalls => Rendering.DrawCalls;

    /// <summary>Parts in the last picture, once for each pass that shows them.</summary>
    public static int Instances => Rendering.Instances;

    public static int Bodies => Run.Physics.Bodies.Count;
    public static int Tweens => Run.Tweens.Count;

    /// <summary>Tasks that wait for a frame or a time.</summary>
    public static int Tasks => Run.Waits.Count;

    /// <summary>Why game time stands.</summary>
    public static IEnumerable<string> Holds => Time.HoldReasons;

    /// <summary>Managed memory that the last frame and its picture took.</summary>
    public static long BytesPerFrame { get; private set; }

    internal static void NextFrame()
    {
        var now = GC.GetAllocatedBytesForCurrentThread();
        BytesPerFrame = now - _allocated;
        _allocated = now;
    }
}
