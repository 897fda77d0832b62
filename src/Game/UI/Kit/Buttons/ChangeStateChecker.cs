/*
 * Connects toggle buttons to the music, sound and haptic settings held by the managers of
 * GameCore. SwapState flips a setting, reads it back through GetCurrentState for the callback,
 * then pushes an AudioSettingsChangedEvent. GetCurrentState changes nothing, so a button can call
 * it at start to show the present state. Audio subclasses supply only how their state is read and
 * flipped.
 */
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Services.Sounds;

namespace Embermoor.UI.Kit.Buttons;

/// <summary>Reads and toggles one setting that is on or off. Both methods pass the resulting state to the callback.</summary>
public abstract class ChangeStateChecker : Component
{
    public abstract void SwapState(Action<bool>? callback);
    public abstract void GetCurrentState(Action<bool>? callback);
}

public abstract class AudioManagerStateChecker : ChangeStateChecker
{
    private static AudioManager Manager => GameCore.Instance.AudioManager;

    public override void SwapState(Action<bool>? callback)
    {
        SwapAudioManagerState(Manager);
        // Must follow the swap, since it reads the manager again to report the new state.
        GetCurrentState(callback);
        GameCore.Instance.EventManager.PushEvent(new AudioSettingsChangedEvent(GetCurrentAudioManagerState(Manager)));
    }

    public override void GetCurrentState(Action<bool>? callback) => callback?.Invoke(GetCurrentAudioManagerState(Manager));

    protected abstract bool GetCurrentAudioManagerState(AudioManager manager);
    protected abstract void SwapAudioManagerState(AudioManager manager);
}

public sealed class MusicStateChecker : AudioManagerStateChecker
{
    protected override bool GetCurrentAudioManagerState(AudioManager manager) => manager.MusicEnabled;
    protected override void SwapAudioManagerState(AudioManager manager) => manager.MusicEnabled = !manager.MusicEnabled;
}

public sealed class SoundFxStateChecker : AudioManagerStateChecker
{
    protected override bool GetCurrentAudioManagerState(AudioManager manager) => manager.SoundFxEnabled;
    protected override void SwapAudioManagerState(AudioManager manager) => manager.SoundFxEnabled = !manager.SoundFxEnabled;
}

/// <summary>Toggles music and sounds together. The state is on if one of them is on.</summary>
public sealed class BothStateChecker : AudioManagerStateChecker
{
    protected override bool GetCurrentAudioManagerState(AudioManager manager) => manager.MusicEnabled || manager.SoundFxEnabled;

    /// <summary>
    /// The combined state is read once, before either flag is written, so both get the same value.
    /// With music on and sounds off the state is on, so both go off; the next swap turns both on.
    /// </summary>
    protected override void SwapAudioManagerState(AudioManager manager) =>
        manager.MusicEnabled = manager.SoundFxEnabled = !GetCurrentAudioManagerState(manager);
}

public sealed class HapticStateChecker : ChangeStateChecker
{
    public override void SwapState(Action<bool>? callback)
    {
        var manager = GameCore.Instance.HapticManager;
        manager.HapticEnabled = !manager.HapticEnabled;
        GetCurrentState(callback);
        // Haptics share the audio event, whose Value alone doesn't tell which setting changed.
        GameCore.Instance.EventManager.PushEvent(new AudioSettingsChangedEvent(manager.HapticEnabled));
    }

    public override void GetCurrentState(Action<bool>? callback) => callback?.Invoke(GameCore.Instance.HapticManager.HapticEnabled);
}
