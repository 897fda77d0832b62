using Embermoor.Core.Startup;

namespace Embermoor.Core.Saves;

/// <summary>Saves single numbers for features, such as a mark that a window was shown once. They are never deleted.</summary>
public sealed class QuickSaveManager(IStateProvider state, ILog log, EventManager eventManager)
    : StateManager<QuickSaveManagerState>(state, log, eventManager)
{
    public bool HasSave(int key) => _state.SavedData.ContainsKey(key);

    public void Add(int key, int value)
    {
        _state.SavedData[key] = value;
        MarkStateChanged();
    }

    protected override void CreateNewState()
    {
        _state = new QuickSaveManagerState();
        MarkStateChanged();
    }
}

public sealed class QuickSaveManagerState : TrackingState
{
    public Dictionary<int, int> SavedData { get; set; } = [];
}
