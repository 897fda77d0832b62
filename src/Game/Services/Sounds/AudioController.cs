using Embermoor.Battle.World.Stage;
using Embermoor.Core.Loading;
using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.Services.Sounds;

/// <summary>Controls the volume of music, interface and battle, and plays the sounds of the interface.</summary>
public sealed class AudioController : ImmortalSingleton<AudioController>
{
    private const float FadeInDuration = 1, FadeOutDuration = 3, FadeStateChangedDuration = 0.1f;

    [Content] private UIAudioController? _uiSfxController = null;

    private readonly Dictionary<string, Tween> _fades = [];
    private AudioManager? _audioManager;

    /// <summary>Fades in the music and sounds that the player has switched on. Before that, everything is silent.</summary>
    public void Initialize()
    {
        var events = GameCore.Instance.EventManager;
        events.SubscribeTo<StartLoadingChapterEvent>(OnStartLoadingChapter);
        events.SubscribeTo<ChapterSceneLoadedEvent>(OnChapterLoaded);
        _audioManager = GameCore.Instance.AudioManager;
        _audioManager.OnMusicStateChanged += OnMusicStateChanged;
        _audioManager.OnSoundFxStateChanged += OnSoundFxStateChanged;

        Audio.Music.Volume = Audio.Interface.Volume = Audio.Battle.Volume = AudioGroup.Silent;
        if (_audioManager.MusicEnabled)
            FadeInVolume(Audio.Music.Name, FadeInDuration);

        if (_audioManager.SoundFxEnabled)
        {
            FadeInVolume(Audio.Interface.Name, FadeInDuration);
            FadeInVolume(Audio.Battle.Name, FadeInDuration);
        }
    }

    public void PlaySound(UISounds sound) => _uiSfxController?.PlaySound(sound);

    /// <summary>Repeats a sound until <see cref="StopSound"/> is called.</summary>
    public void PlaySoundLoop(UISounds sound) => _uiSfxController?.PlaySoundLoop(sound);
    public void StopSound() => _uiSfxController?.StopSound();

    public void MuteBattle()
    {
        if (_audioManager is { SoundFxEnabled: true })
            FadeOutVolume(Audio.Battle.Name, FadeStateChangedDuration);
    }

    public void UnMuteBattle()
    {
        if (_audioManager is { SoundFxEnabled: true })
            FadeInVolume(Audio.Battle.Name, FadeStateChangedDuration);
    }

    /// <param name="group">The name of an audio group.</param>
    /// <param name="volume">In dB, from -80 to 0.</param>
    public void SetVolume(string group, float volume) => Audio.Group(group).Volume = volume;

    public void FadeInVolume(string group, float duration) => FadeVolume(group, AudioGroup.Silent, 0, duration);
    public void FadeOutVolume(string group, float duration) => FadeVolume(group, 0, AudioGroup.Silent, duration);

    /// <summary>
    /// Fades the volume of an audio group, such as <c>Audio.Music.Name</c>, between two values in decibels, and stops an earlier fade of
    /// the same group. Also works while the game is paused.
    /// </summary>
    public void FadeVolume(string group, float startValue, float endValue, float duration)
    {
        if (_fades.TryGetValue(group, out var earlier))
            earlier.Stop();

        SetVolume(group, startValue);
        var target = Audio.Group(group);
        _fades[group] = Tweens.Change(() => target.Volume, volume => target.Volume = volume, endValue, duration, this).On(Clock.Real)
            .Ease(endValue > startValue ? Ease.QuadOut : Ease.QuadIn);
    }

    protected override void OnDestroyed()
    {
        if (_audioManager == null)
            return;

        _audioManager.OnMusicStateChanged -= OnMusicStateChanged;
        _audioManager.OnSoundFxStateChanged -= OnSoundFxStateChanged;
        Audio.Music.Volume = AudioGroup.Silent;
    }

    private void OnStartLoadingChapter(StartLoadingChapterEvent e)
    {
        if (_audioManager!.MusicEnabled)
            FadeOutVolume(Audio.Music.Name, FadeOutDuration);
    }

    private void OnChapterLoaded(ChapterSceneLoadedEvent e)
    {
        if (_audioManager!.MusicEnabled && Audio.Music.Volume < 0)
            FadeVolume(Audio.Music.Name, Audio.Music.Volume, 0, FadeInDuration);
    }

    private void OnMusicStateChanged(bool isOn) => Switch(Audio.Music, isOn);

    private void OnSoundFxStateChanged(bool isOn)
    {
        Switch(Audio.Interface, isOn);
        Switch(Audio.Battle, isOn);
    }

    private void Switch(AudioGroup group, bool isOn)
    {
        if (isOn)
            FadeInVolume(group.Name, FadeStateChangedDuration);
        else
            FadeOutVolume(group.Name, FadeStateChangedDuration);
    }
}
