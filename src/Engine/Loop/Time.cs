namespace Embermoor.Engine;

public static class Time
{
    /// <summary>The length of this frame in game time: 1/60 s, or 0 while it is paused.</summary>
    public static float Delta => State.Game.Delta;

    /// <summary>The length of this frame in real time, always 1/60 s.</summary>
    public static float RealDelta => State.Real.Delta;

    /// <summary>1 while game time runs, 0 while it is paused. It can't be set: see <see cref="Hold"/>.</summary>
    public static int Scale => State.Holds.Count == 0 ? 1 : 0;

    /// <summary>Seconds on the host's stopwatch, which runs on through stalls and pauses. Only for measuring.</summary>
    public static double SinceStart => State.SinceStart();

    /// <summary>The wall clock, for the service that provides the rules with their time.</summary>
    public static DateTimeOffset WallClock => State.WallClock();

    /// <summary>Why game time is paused.</summary>
    public static IEnumerable<string> HoldReasons => State.Holds.Select(h => h.Reason);

    private static TimeState State => Runtime.Current.Time;

    /// <summary>Pauses game time until the token is released. Each caller holds its own token.</summary>
    public static TimeHold Hold(string reason) => new(State, reason);
}
