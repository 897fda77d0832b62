namespace Embermoor.Engine;

/// <summary>What lies under the letters. Widths are shares of the font size; 0 throughout leaves the plain letters.</summary>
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
