using System.Diagnostics;

namespace Embermoor.Engine;

internal sealed class TimeState
{
    private readonly Stopwatch _stopwatch = Stopwatch.StartNew();

    public TimeState()
    {
        WallClock = () => DateTimeOffset.UtcNow;
        SinceStart = () => _stopwatch.Elapsed.TotalSeconds;
        Game = new Clock(() => WallClock());
        Real = new Clock(() => WallClock());
    }

    public Clock Game { get; }
    public Clock Real { get; }
    public List<TimeHold> Holds { get; } = [];
    public long Frame { get; private set; }

    /// <summary>Replaced by the headless host, where both move 1/60 s a frame.</summary>
    public Func<DateTimeOffset> WallClock { get; set; }
    public Func<double> SinceStart { get; set; }

    public void Advance()
    {
        Frame++;
        Game.Advance(stands: Holds.Count > 0);
        Real.Advance(stands: false);
    }
}

/// <summary>Pauses game time until it is released. Releasing it twice is harmless.</summary>
public sealed class TimeHold : IDisposable
{
    private readonly TimeState _time;

    internal TimeHold(TimeState time, string reason)
    {
        (_time, Reason) = (time, reason);
        time.Holds.Add(this);
    }

    public string Reason { get; }

    public void Dispose() => _time.Holds.Remove(this);
}
