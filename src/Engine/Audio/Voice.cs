namespace Embermoor.Engine;

/// <summary>A handle to a playing sound. Once the sound has ended, it reports not playing and ignores all calls.</summary>
public readonly record struct Voice
{
    private readonly PlayingSound? _sound;
    private readonly int _run;

    internal Voice(PlayingSound sound) => (_sound, _run) = (sound, sound.Generation);

    public bool IsPlaying => _sound?.Generation == _run;

    /// <summary>Seconds from the sound's beginning; 0 when it has ended.</summary>
    public float Position => IsPlaying ? _sound!.Position : 0;

    public void SetVolume(float volume)
    {
        if (IsPlaying)
            _sound!.Volume = volume;
    }

    public void SetPitch(float pitch)
    {
        if (IsPlaying)
            _sound!.Pitch = pitch;
    }

    public void Stop()
    {
        if (IsPlaying)
            Audio.End(_sound!);
    }
}
