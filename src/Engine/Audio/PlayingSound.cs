namespace Embermoor.Engine;

/// <summary>The state of a playing sound, as a device needs it. Pooled: reused for another sound once it has ended.</summary>
internal sealed class PlayingSound
{
    public AudioAsset Asset = null!;
    public AudioGroup Group = null!;
    public bool Loops;
    public float Volume;
    public float Pitch;
    public float Position;
    public float Length;

    /// <summary>Incremented whenever it ends, which invalidates old voices.</summary>
    public int Generation;

    /// <summary>The device's side of it.</summary>
    public SoundOutput? Output;

    public float Loudness => Volume * Group.Factor;
}
