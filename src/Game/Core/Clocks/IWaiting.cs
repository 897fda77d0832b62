namespace Embermoor.Core.Clocks;

/// <summary>A manager that remembers when something is due, or when it last happened.</summary>
public interface IWaiting
{
    /// <summary>
    /// Shortens waits that are too long because the clock was wrong when they began, by applying <see cref="TimeTool.Limit(Timestamp,
    /// Timestamp)"/> to each saved time. Called after all managers are set up, and whenever the clock was set back.
    /// </summary>
    void LimitWaits();
}

/// <summary>Notices that the clock was set back while the game runs.</summary>
internal sealed class ClockWatch(Timestamp start, Action onSetBack) : ITickable
{
    private Timestamp _last = start;

    public void Tick(Timestamp now)
    {
        var isBack = now < _last;
        _last = now;
        if (isBack)
            onSetBack();
    }
}
