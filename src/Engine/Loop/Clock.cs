namespace Embermoor.Engine;

/// <summary>A clock that counts frames of 1/60 s, so that half a second is 30 frames everywhere.</summary>
public sealed class Clock : TimeProvider
{
    public const int Rate = 60;

    private readonly List<ClockTimer> _timers = [];
    private readonly Func<DateTimeOffset> _wallClock;

    internal Clock(Func<DateTimeOffset> wallClock) => _wallClock = wallClock;

    /// <summary>Game time, which stops while a time hold is active. For physics, world objects and battle timers.</summary>
    public static Clock Game => Runtime.Current.Time.Game;

    /// <summary>Real time, which advances in every frame. For the interface.</summary>
    public static Clock Real => Runtime.Current.Time.Real;

    /// <summary>Frames counted so far.</summary>
    public long Frames { get; private set; }
    public double Seconds => Frames / (double)Rate;

    /// <summary>The length of this frame on this clock: 1/60 s, or 0 while it is paused.</summary>
    public float Delta { get; private set; }

    public override long TimestampFrequency => Rate;
    public override long GetTimestamp() => Frames;
    public override DateTimeOffset GetUtcNow() => _wallClock();

    /// <summary>Whole frames for a time, at least one.</summary>
    public static long FramesFor(double seconds) => Math.Max(1, (long)Math.Round(seconds * Rate));

    /// <summary>Calls once after a time. Ends with its owner, if it has one.</summary>
    public IDisposable After(double seconds, Action call, IDestroyable? owner = null) =>
        new ClockTimer(this, call, owner).Set(FramesFor(seconds), 0);

    /// <summary>Calls after every full period, counted from now, without drifting.</summary>
    public IDisposable Every(double seconds, Action call, IDestroyable? owner = null)
    {
        if (seconds <= 0)
            throw new ArgumentOutOfRangeException(nameof(seconds), "A period needs a length.");

        return new ClockTimer(this, call, owner).Set(seconds * Rate, seconds * Rate);
    }

    public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period)
    {
        var timer = new ClockTimer(this, () => callback(state), null);
        timer.Change(dueTime, period);
        return timer;
    }

    internal void Advance(bool stands)
    {
        Delta = stands ? 0 : 1f / Rate;
        if (!stands)
            Frames++;
    }

    internal void List(ClockTimer timer)
    {
        if (timer.IsListed)
            return;

        timer.IsListed = true;
        _timers.Add(timer);
    }

    /// <summary>In order of creation. Timers made meanwhile begin with the next frame.</summary>
    internal void RunTimers()
    {
        var count = _timers.Count;
        var idle = 0;
        for (var i = 0; i < count; i++)
        {
            _timers[i].Run();
            if (!_timers[i].IsWaiting)
                idle++;
        }

        if (idle > 0)
            _timers.RemoveAll(static t => !(t.IsListed = t.IsWaiting));
    }
}
