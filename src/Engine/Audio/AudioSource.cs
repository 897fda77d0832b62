namespace Embermoor.Engine;

/// <summary>Plays a scene object's own sound, and one-shots on top of it. There is no positional audio.</summary>
public sealed class AudioSource : Component
{
    private readonly List<Voice> _others = new(8);
    private AudioGroup _group = Audio.Battle;
    private Voice _own;
    private float _volume = 1;
    private float _pitch = 1;

    public AudioAsset? Sound { get; set; }
    public bool Loops { get; set; }

    /// <summary>Starts whenever the source becomes live.</summary>
    public bool PlayOnEnable { get; set; }

    /// <summary>Name of an audio group.</summary>
    public string Group
    {
        get => _group.Name;
        set => _group = Audio.Group(value);
    }

    public float Volume
    {
        get => _volume;
        set => _own.SetVolume(_volume = value);
    }

    /// <summary>Also changes the speed. A sound started by <see cref="PlayOneShot"/> keeps the pitch it started with.</summary>
    public float Pitch
    {
        get => _pitch;
        set => _own.SetPitch(_pitch = value);
    }

    public float Length => Sound?.Length ?? 0;
    public float Position => _own.Position;

    /// <summary>Whether anything of this source can be heard.</summary>
    public bool IsPlaying => _own.IsPlaying || _others.Exists(static voice => voice.IsPlaying);

    /// <summary>Plays <see cref="Sound"/> from its beginning.</summary>
    public void Play()
    {
        if (!IsLive || Sound == null)
            return;

        _own.Stop();
        _own = Audio.Play(Sound, _group, _volume, _pitch, Loops);
    }

    /// <summary>Plays a sound over whatever plays.</summary>
    public void PlayOneShot(AudioAsset? sound, float volume = 1, float pitch = 1)
    {
        if (!IsLive || sound == null)
            return;

        _others.RemoveAll(static voice => !voice.IsPlaying);
        _others.Add(Audio.Play(sound, _group, volume * _volume, pitch * _pitch));
    }

    public void Stop()
    {
        _own.Stop();
        foreach (var voice in _others)
            voice.Stop();
        _others.Clear();
    }

    protected override void OnEnabled()
    {
        if (PlayOnEnable)
            Play();
    }

    protected override void OnDisabled()
    {
        if (Loops)
            _own.Stop();
    }
}
