namespace Embermoor.Engine;

/// <summary>Brings the code after every <c>await</c> back to the main thread, in the tasks stage of a frame.</summary>
internal sealed class MainThread : SynchronizationContext
{
    private readonly Lock _lock = new();
    private readonly int _thread = Environment.CurrentManagedThreadId;
    private List<(SendOrPostCallback Call, object? State)> _posted = [], _running = [];

    public override void Post(SendOrPostCallback d, object? state)
    {
        lock (_lock)
            _posted.Add((d, state));
    }

    public override void Send(SendOrPostCallback d, object? state)
    {
        if (Environment.CurrentManagedThreadId != _thread)
            throw new NotSupportedException("Waiting for the main thread can block the game. Post instead.");

        d(state);
    }

    public override SynchronizationContext CreateCopy() => this;

    /// <summary>What is posted meanwhile waits for the next frame.</summary>
    public void Run()
    {
        lock (_lock)
            (_posted, _running) = (_running, _posted);
        foreach (var (call, state) in _running)
        {
            try
            {
                call(state);
            }
            catch (Exception error)
            {
                Log.Exception(error);
            }
        }

        _running.Clear();
    }
}
