using System.Runtime.ExceptionServices;
using System.Threading.Tasks.Sources;

namespace Embermoor.Engine;

internal enum WaitStage { Tasks, Physics, End }

/// <summary>All pending frame waits, in the order in which they began. Finished waits are pooled.</summary>
internal sealed class FrameWaits
{
    private readonly List<FrameWait>[] _running = [[], [], []];
    private readonly Stack<FrameWait> _spare = new();
    private readonly Predicate<FrameWait> _drop;

    public FrameWaits() => _drop = Drop;

    public ValueTask Add(WaitStage stage, Clock clock, long frames, Func<bool>? test, CancellationToken token)
    {
        var wait = _spare.TryPop(out var used) ? used : new FrameWait();
        _running[(int)stage].Add(wait);
        return wait.Begin(clock, frames, test, token);
    }

    public void Resume(WaitStage stage)
    {
        var waits = _running[(int)stage];
        var count = waits.Count;
        var done = 0;
        for (var i = 0; i < count; i++)
        {
            if (waits[i].TryEnd())
                done++;
        }

        if (done > 0)
            waits.RemoveAll(_drop);
    }

    public int Count => _running[0].Count + _running[1].Count + _running[2].Count;

    private bool Drop(FrameWait wait)
    {
        if (!wait.IsOver)
            return false;

        if (wait.WasRead)
            _spare.Push(wait);
        return true;
    }
}

/// <summary>One awaited wait. It continues its awaiter directly, in the stage it waited for.</summary>
internal sealed class FrameWait : IValueTaskSource
{
    private Clock _clock = null!;
    private long _due, _begun;
    private Func<bool>? _test;
    private CancellationToken _token;
    private Action<object?>? _continuation;
    private object? _state;
    private Exception? _error;
    private short _version;

    public bool IsOver { get; private set; }
    public bool WasRead { get; private set; }

    public ValueTask Begin(Clock clock, long frames, Func<bool>? test, CancellationToken token)
    {
        (_clock, _test, _token) = (clock, test, token);
        _begun = Runtime.Current.Time.Frame;
        _due = clock.Frames + frames;
        _error = null;
        IsOver = WasRead = false;
        return new ValueTask(this, _version);
    }

    /// <summary>Never ends in the frame in which it began.</summary>
    public bool TryEnd()
    {
        if (IsOver || _begun == Runtime.Current.Time.Frame)
            return IsOver;

        if (_token.IsCancellationRequested)
            _error = new OperationCanceledException(_token);
        else if (_clock.Frames < _due || !Passed())
            return false;

        IsOver = true;
        // Cleared before it is called, or a pooled wait would keep a whole scene alive.
        var (continuation, state) = (_continuation, _state);
        (_continuation, _state) = (null, null);
        continuation?.Invoke(state);
        return true;
    }

    private bool Passed()
    {
        try
        {
            return _test == null || _test();
        }
        catch (Exception error)
        {
            _error = error;
            return true;
        }
    }

    public ValueTaskSourceStatus GetStatus(short token) =>
        !IsOver ? ValueTaskSourceStatus.Pending
        : _error is OperationCanceledException ? ValueTaskSourceStatus.Canceled
        : _error != null ? ValueTaskSourceStatus.Faulted
        : ValueTaskSourceStatus.Succeeded;

    public void OnCompleted(Action<object?> continuation, object? state, short token, ValueTaskSourceOnCompletedFlags flags)
    {
        if (IsOver)
        {
            continuation(state);
            return;
        }

        (_continuation, _state) = (continuation, state);
    }

    public void GetResult(short token)
    {
        if (token != _version)
            throw new InvalidOperationException("A frame wait can be awaited once only.");

        WasRead = true;
        _version++;
        _test = null;
        if (_error != null)
            ExceptionDispatchInfo.Throw(_error);
    }
}
