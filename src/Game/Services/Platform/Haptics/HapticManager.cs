using Embermoor.Core.Startup;

namespace Embermoor.Services.Platform.Haptics;

/// <summary>Saves whether the player wants the device to vibrate.</summary>
public sealed class HapticManager(IStateProvider state, ILog log, EventManager eventManager)
    : StateManager<HapticManagerState>(state, log, eventManager)
{
    public event Action<bool>? OnHapticChanged;

    public bool HapticEnabled
    {
        get => _state.Enabled;
        set
        {
            _state.Enabled = value;
            Save();
            OnHapticChanged?.Invoke(value);
        }
    }

    protected override void CreateNewState()
    {
        _state = new HapticManagerState();
        MarkStateChanged();
    }
}

public sealed class HapticManagerState : TrackingState
{
    public bool Enabled { get; set; } = true;
}
