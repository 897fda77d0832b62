using Embermoor.Core.Startup;
using Newtonsoft.Json;

namespace Embermoor.Services.Sounds;

/// <summary>Saves whether the player wants to hear music, and whether he wants to hear sounds.</summary>
public sealed class AudioManager(IStateProvider state, ILog log, EventManager eventManager)
    : StateManager<AudioState>(state, log, eventManager)
{
    public event Action<bool>? OnMusicStateChanged;
    public event Action<bool>? OnSoundFxStateChanged;

    public bool MusicEnabled
    {
        get => _state.MusicEnabled;
        set
        {
            if (value == _state.MusicEnabled)
                return;

            _state.MusicEnabled = value;
            Save();
            OnMusicStateChanged?.Invoke(value);
        }
    }

    /// <summary>Whether the player wants to hear the sounds of the interface and the battle. Music has its own setting.</summary>
    public bool SoundFxEnabled
    {
        get => _state.SoundFxEnabled;
        set
        {
            if (value == _state.SoundFxEnabled)
                return;

            _state.SoundFxEnabled = value;
            Save();
            OnSoundFxStateChanged?.Invoke(value);
        }
    }

    protected override void CreateNewState()
    {
        _state = new AudioState();
        MarkStateChanged();
    }
}

public sealed class AudioState : TrackingState
{
    [JsonProperty("musicEnabled")]
    public bool MusicEnabled { get; set; } = true;

    [JsonProperty("soundFxEnabled")]
    public bool SoundFxEnabled { get; set; } = true;
}
