namespace Embermoor.Engine;

/// <summary>How a tween behaves inside a sequence.</summary>
public abstract partial class Tween
{
    private const double Epsilon = 1e-6;

    internal Clock OwnClock => _clock;

    /// <summary>No longer runs by itself.</summary>
    internal bool HasLeft => IsOver || _isPart;

    internal void BecomePart()
    {
        if (_loops == Endless)
            throw new InvalidOperationException("An endless tween would never let its sequence end. Let the sequence loop instead.");

        _isPart = true;
    }

    /// <summary>Reads its start values again when it restarts.</summary>
    internal void Forget() => (_begun, IsOver) = (false, IsStopped);

    internal void SeekPart(double time, bool quietly)
    {
        if (IsStopped || Owner is { IsDestroyed: true })
            return;

        var ends = time >= TotalLength - Epsilon;
        IsOver = false;
        Seek(ends ? TotalLength : time, quietly);
        if (!ends)
            return;

        Finish();
        if (!quietly)
            Call(_onEnd, Owner);
    }

    /// <summary>As it was before it began.</summary>
    internal void BackToStart()
    {
        if (!_begun || IsStopped || Owner is { IsDestroyed: true })
            return;

        _time = 0;
        ShowStart();
    }

    /// <summary>The sequence is over: tasks that await one of its parts continue.</summary>
    internal void Release()
    {
        if (!IsOver)
            Finish();
    }
}
