namespace Embermoor.Engine;

/// <summary>
/// An animation of named parts. Values are relative to each part's rest position, rotation and scale, so one clip serves characters of
/// different build and windows of different size.
/// </summary>
public sealed partial class Clip : Asset
{
    private ClipTracks? _tracks;

    /// <summary>Seconds of one pass.</summary>
    public float Length { get; set; } = 1;

    public bool Loop { get; set; }

    public List<Motion> Motions { get; set; } = [];
    public List<Wave> Waves { get; set; } = [];
    public List<Cue> Cues { get; set; } = [];

    /// <summary>Sampled once, when it is first played.</summary>
    internal ClipTracks Tracks => _tracks ??= new ClipTracks(this);

    protected internal override void OnLoaded()
    {
        if (Length <= 0)
            throw new FormatException("a length above 0");

        Cues.Sort(static (a, b) => a.At.CompareTo(b.At));
        if (Cues.Exists(c => c.At < 0 || c.At > Length))
            throw new FormatException($"cues between 0 and the length of {Length} s");
    }
}
