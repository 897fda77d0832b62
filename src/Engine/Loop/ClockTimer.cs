namespace Embermoor.Engine;

/// <summary>Due at start + n × period; when several ticks are due in a frame, each is delivered.</summary>
internal sealed class ClockTimer(Clock clock, Action call, IDestroyable? owner) : ITimer
{
    private double _due, _period;

    /// <summary>An idle timer leaves the clock's list, and can be set again.</summary>
    public bool IsWaiting { get; private set; }
    public bool IsListed { get; set; }

    /// <param name="due">Frames from now.</param>
    /// <param name="period">Frames between further ticks; 0 for none.</param>
    public ClockTimer Set(double due, double period)
    {
        (_due, _period) = (clock.Frames + due, period);
        IsWaiting = true;
        clock.List(this);
        return this;
    }

    public void Run()
    {
        if (owner is { IsDestroyed: true })
            Dispose();
        while (IsWaiting && clock.Frames >= _due - 1e-6)
        {
            if (_period > 0)
                _due += _period;
            else
                IsWaiting = false;
            try
            {
                call();
            }
            catch (Exception error)
            {
                Log.Exception(error, owner);
            }
        }
    }

    public bool Change(TimeSpan dueTime, TimeSpan period)
    {
        if (dueTime == Timeout.InfiniteTimeSpan)
            IsWaiting = false;
        else
            Set(Math.Max(1, dueTime.TotalSeconds * Clock.Rate), period <= TimeSpan.Zero ? 0 : period.TotalSeconds * Clock.Rate);
        return true;
    }

    public void Dispose() => IsWaiting = false;

    public ValueTask DisposeAsync()
    {
        Dispose();
        return default;
    }
}
