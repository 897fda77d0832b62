namespace Embermoor.Core.Managers;

/// <summary>
/// Calls <see cref="ITickable.Tick"/> on all managers once per frame, all with the same time. An exception in one manager does not stop the
/// others.
/// </summary>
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
