using System.Diagnostics;
using Embermoor.Core.Startup;

namespace Embermoor.Core.Managers;

/// <summary>A manager with one saved record. It changes the record in place and calls <see cref="Save"/>.</summary>
public abstract class StateManager<TState>(IStateProvider state, ILog log, EventManager eventManager)
    : Manager(state, log, eventManager), ISetup where TState : class, IState
{
    /// <summary>The saved record. Null before <see cref="Setup"/>.</summary>
    protected TState _state = null!;

    protected bool stateJustCreated;

    public virtual void Setup()
    {
        OnSetup();
        if (StateProvider.TryGetState<TState>(GetType(), out var saved))
        {
            _state = saved;
        }
        else
        {
            Debug.Log($"Creating new state: {GetType().FullName}");
            stateJustCreated = true;
            CreateNewState();
        }

        OnStateLoaded();
        StateProvider.RegisterState(GetType(), _state);
    }

    /// <summary>Puts a new record into <see cref="_state"/>. Called if none is saved for this manager yet.</summary>
    protected abstract void CreateNewState();

    protected virtual void OnSetup() { }
    protected virtual void OnStateLoaded() { }
    protected virtual void OnStateBeforeSave() { }
    protected virtual void OnStateSaved() { }

    /// <summary>Marks the record for the next save point, where the save layer writes it.</summary>
    protected void Save()
    {
        OnStateBeforeSave();
        OnStateSaved();
        MarkStateChanged();
    }

    protected void MarkStateChanged()
    {
        if (_state is not ITrackingState tracked)
            return;

        tracked.MarkChanged();
        LogChange();
    }

    [Conditional("DEBUG")]
    private void LogChange() => Debug.Log($"{GetType().Name}: state changed");
}
