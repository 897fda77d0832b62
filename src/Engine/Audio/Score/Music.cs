namespace Embermoor.Engine;

/// <summary>A seamlessly looping piece: instruments, patterns, and the order in which the patterns are played.</summary>
public sealed class Music : AudioAsset
{
    /// <summary>Beats a minute.</summary>
    public float Tempo { get; set; } = 90;

    /// <summary>Names of patterns, separated by blanks.</summary>
    public string Order { get; set; } = "";

    /// <summary>The reverb's room size, 0 to 1.</summary>
    public float Room { get; set; } = 0.6f;

    public List<Instrument> Instruments { get; set; } = [];
    public List<MusicPattern> Patterns { get; set; } = [];

    protected internal override void OnLoaded()
    {
        foreach (var pattern in Played)
        {
            foreach (var line in pattern.Lines)
            {
                if (!Instruments.Exists(instrument => instrument.Name == line.Instrument))
                {
                    throw new FormatException("one of the instruments "
                        + $"{string.Join(", ", Instruments.Select(instrument => instrument.Name))}, not \"{line.Instrument}\"");
                }

                Note.Read(line.Notes, pattern.Beats);
            }
        }
    }

    private protected override float Measure() => Played.Sum(pattern => pattern.Beats) * 60 / Tempo;

    internal override int Channels => 2;

    internal IEnumerable<MusicPattern> Played => Order.Split(' ', StringSplitOptions.RemoveEmptyEntries)
        .Select(name => Patterns.Find(pattern => pattern.Name == name) ?? throw new FormatException(
            $"one of the patterns {string.Join(", ", Patterns.Select(pattern => pattern.Name))}, not \"{name}\""));

    internal override short[] Render() => Loudness.Normalize(new MusicRenderer(this).Render(), Volume);
}

/// <summary>Its tones are written for the note A4.</summary>
[Content]
public sealed class Instrument
{
    public string Name { get; set; } = "";
    public float Volume { get; set; } = 1;

    /// <summary>The pan, from -1 (left) to 1 (right).</summary>
    public float Side { get; set; }

    /// <summary>How much of it is sent to the reverb.</summary>
    public float Room { get; set; } = 0.3f;

    /// <summary>True if it sounds as long as the note is written, false if it is struck or plucked.</summary>
    public bool Holds { get; set; }

    public List<Tone> Tones { get; set; } = [];
}

[Content]
public sealed class MusicPattern
{
    public string Name { get; set; } = "";
    public float Beats { get; set; } = 4;
    public List<MusicLine> Lines { get; set; } = [];
}

/// <summary>
/// What one instrument plays in a pattern. The words of <see cref="Notes"/> share the
/// pattern's time evenly: <c>A3</c>, <c>F#4</c>, <c>Bb2</c>;
/// <c>A3+C4+E4</c> a chord; <c>x</c> the instrument as written, for drums; <c>-</c> holds
/// the note before; <c>.</c> is a rest; <c>|</c> only helps the eye.
/// A note with <c>!</c> is louder, one with <c>?</c> softer.
/// </summary>
[Content]
public sealed class MusicLine
{
    public string Instrument { get; set; } = "";
    public float Volume { get; set; } = 1;
    public string Notes { get; set; } = "";
}
