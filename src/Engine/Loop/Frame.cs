namespace Embermoor.Engine;

/// <summary>Waits for the frame loop. None ends inside the call or in the same frame.</summary>
public static class Frame
{
    /// <summary>The number of this frame.</summary>
    public static long Count => Runtime.Current.Time.Frame;

    public static ValueTask Next(CancellationToken token = default) => Next(1, token);

    public static ValueTask Next(int frames, CancellationToken token = default) =>
        Waits.Add(WaitStage.Tasks, Clock.Real, frames, null, token);

    public static ValueTask Until(Func<bool> test, CancellationToken token = default) =>
        Waits.Add(WaitStage.Tasks, Clock.Real, 0, test, token);

    /// <summary>Checks after the contacts of each physics step, so never while game time is paused.</summary>
    public static ValueTask UntilPhysics(Func<bool> test, CancellationToken token = default) =>
        Waits.Add(WaitStage.Physics, Clock.Real, 0, test, token);

    /// <summary>Waits on a clock, the real one unless told otherwise. 0 or less is the next frame.</summary>
    public static ValueTask Delay(double seconds, Clock? clock = null, CancellationToken token = default) =>
        seconds <= 0 ? Next(token) : Waits.Add(WaitStage.Tasks, clock ?? Clock.Real, Clock.FramesFor(seconds), null, token);

    /// <summary>After the contacts of the next step.</summary>
    public static ValueTask Physics(CancellationToken token = default) =>
        Waits.Add(WaitStage.Physics, Clock.Real, 0, null, token);

    /// <summary>At the end of a frame, before destruction and layout.</summary>
    public static ValueTask End(CancellationToken token = default) =>
        Waits.Add(WaitStage.End, Clock.Real, 0, null, token);

    private static FrameWaits Waits => Runtime.Current.Waits;
}
