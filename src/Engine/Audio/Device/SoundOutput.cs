namespace Embermoor.Engine;

/// <summary>One playing of a sound as the loudspeakers see it.</summary>
internal abstract class SoundOutput : IDisposable
{
    private float _loudness = -1;
    private float _pitch = -1;

    /// <summary>Null once the game has done with it; it may still fade.</summary>
    protected PlayingSound? Sound { get; set; }

    /// <summary>Called for every picture. False when nothing is left to hear.</summary>
    public abstract bool Feed();

    public abstract void End();
    public abstract void Pause();
    public abstract void Resume();
    public abstract void Dispose();

    protected abstract void SetLoudness(float loudness);
    protected abstract void SetPitch(float pitch);

    protected void Follow(PlayingSound sound)
    {
        if (_loudness != sound.Loudness)
            SetLoudness(_loudness = sound.Loudness);
        if (_pitch != sound.Pitch)
            SetPitch(_pitch = sound.Pitch);
    }
}
