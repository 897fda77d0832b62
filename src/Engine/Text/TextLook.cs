namespace Embermoor.Engine;

/// <summary>Outline and shadow of a text. Widths are fractions of the font size; all 0 gives plain letters.</summary>
public sealed class TextLook(string name, float outline, float drop, float blur, Colour colour)
{
    private static byte _count;

    public string Name { get; } = name;
    public float Outline { get; } = outline;
    public float Drop { get; } = drop;
    public float Blur { get; } = blur;
    public Colour Colour { get; } = colour;

    public bool IsPlain => Outline <= 0 && Drop <= 0 && Blur <= 0;

    /// <summary>Never 0, which stands for the letter itself.</summary>
    internal byte Number { get; } = ++_count;
}
