using Embermoor.Core.Startup;

namespace Embermoor.Core.Managers;

public abstract class Manager(IStateProvider state, ILog log, EventManager eventManager) : IManager, IDisposable
{
    protected EventManager EventManager { get; } = eventManager;
    protected IStateProvider StateProvider { get; } = state;
    protected ILog Log { get; } = log;

    /// <summary>Override this to unsubscribe from the event bus and from other events.</summary>
    public virtual void Dispose() { }

    protected void LogDebug(object? msg) => Log.Log(msg);
    protected void PushEvent<T>(T e) where T : struct, IEvent => EventManager.PushEvent(e);
    protected void PushEvent<T>() where T : struct, IEvent => EventManager.PushEvent<T>();
}
