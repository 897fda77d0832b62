namespace Embermoor.Engine;

/// <summary>A set of layers. In content: their names, separated by blanks.</summary>
public readonly record struct LayerMask(int Bits)
{
    public static LayerMask None => new(0);
    public static LayerMask All => new(-1);

    /// <summary>The default for queries: every layer except the one that casts ignore.</summary>
    public static LayerMask Default => new(~(1 << LayerTable.IgnoredByCasts));

    /// <summary>A name that the table doesn't know adds nothing.</summary>
    public static LayerMask Of(params ReadOnlySpan<string> names)
    {
        var bits = 0;
        foreach (var name in names)
        {
            if (LayerTable.Number(name) is >= 0 and var number)
                bits |= 1 << number;
        }

        return new LayerMask(bits);
    }

    /// <summary>For content, where an unknown name is a mistake.</summary>
    /// <exception cref="FormatException">The table has no such layer.</exception>
    public static LayerMask Parse(string text)
    {
        var names = text.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
        foreach (var name in names)
            LayerTable.Parse(name);
        return Of(names);
    }

    public bool Contains(int layer) => layer >= 0 && (Bits & 1 << layer) != 0;

    public static LayerMask operator |(LayerMask a, LayerMask b) => new(a.Bits | b.Bits);
    public static LayerMask operator &(LayerMask a, LayerMask b) => new(a.Bits & b.Bits);
    public static LayerMask operator ~(LayerMask a) => new(~a.Bits);

    public override string ToString() => string.Join(' ', Enumerable.Range(0, LayerTable.Size).Where(Contains).Select(LayerTable.Name));
}
