namespace Embermoor.Engine;

public static class Time
{
    /// <summary>The length of this frame in game time: 1/60 s, or 0 while it stands.</summary>
    public static float Delta => State.Game.Delta;

    /// <summary>The length of this frame in real time, always 1/60 s.</summary>
    public static float RealDelta => State.Real.Delta;

    /// <summary>1 while game time runs, 0 while it is held. Nobody writes it: see <see cref="Hold"/>.</summary>
    public static int Scale => State.Holds.Count == 0 ? 1 : 0;

    /// <summary>Seconds on the host's stopwatch, which runs on through stalls and pauses. Only for measuring.</summary>
    public static double SinceStart => State.SinceStart();

    /// <summary>The wall clock, for whoever gives the rules their time.</summary>
    public static DateTimeOffset WallClock => State.WallClock();

    /// <summary>Why game time stands.</summary>
    public static IEnumerable<string> HoldReasons => State.Holds.Select(h => h.Reason);

    private static TimeState State => Runtime.Current.Time;

    /// <summary>Lets game time stand until the token is released. Everyone who needs it holds their own.</summary>
    public static TimeHold Hold(string reason) => new(State, reason);
}
