namespace Embermoor.Core.Managers;

/// <summary>Ticks the managers once a frame, all with the same time. One that fails does not stop the others.</summary>
public sealed class TickLoop(IReadOnlyList<ITickable> tickables, TimeTool time)
{
    private readonly HashSet<(Type Manager, Type Error)> _reported = [];

    public void Tick()
    {
        var now = time.GetTimestamp();
        for (var i = 0; i < tickables.Count; i++)
        {
            try
            {
                tickables[i].Tick(now);
            }
            catch (Exception error)
            {
                Report(tickables[i], error);
            }
        }
    }

    /// <summary>Logs each type of error once per manager, or a lasting fault would fill the log sixty times a second.</summary>
    private void Report(ITickable manager, Exception error)
    {
        if (_reported.Add((manager.GetType(), error.GetType())))
            Debug.LogException(error);
    }
}
