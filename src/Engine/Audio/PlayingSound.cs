namespace Embermoor.Engine;

/// <summary>What a device needs to know of a sound that plays. Used again for another sound once it has ended.</summary>
internal sealed class PlayingSound
{
    public AudioAsset Asset = null!;
    public AudioGroup Group = null!;
    public bool Loops;
    public float Volume;
    public float Pitch;
    public float Position;
    public float Length;

    /// <summary>Counts up whenever it ends, so that old voices notice.</summary>
    public int Generation;

    /// <summary>The device's side of it.</summary>
    public SoundOutput? Output;

    public float Loudness => Volume * Group.Factor;
}
