namespace Embermoor.Engine;

/// <summary>How two solid colliders interact. What blocks is also detected by zones.</summary>
public enum LayerRelation { None, Touches, Blocks }

/// <summary>The names of the 32 layers and their collision matrix, read from <c>content/Layers.xml</c>.</summary>
public static class LayerTable
{
    public const int Size = 32;

    /// <summary>The layer that queries without a mask leave out.</summary>
    public const int IgnoredByCasts = 2;

    private static Layers Layers => Runtime.Current.Physics.Layers;

    /// <summary>-1 for an unknown name.</summary>
    public static int Number(string name) => Array.IndexOf(Layers.Names, name);

    /// <summary>Empty for a number without a layer.</summary>
    public static string Name(int number) => Layers.Names[number] ?? "";

    /// <summary>The number for a name in content, where an unknown one is a mistake.</summary>
    /// <exception cref="FormatException">The table has no such layer.</exception>
    public static int Parse(string name) => Number(name) is >= 0 and var number
        ? number
        : throw new FormatException($"one of the layers {string.Join(", ", Layers.Names.OfType<string>())}, not \"{name}\"");

    public static LayerRelation Between(int a, int b) =>
        (Layers.Blocking[a] & 1 << b) != 0 ? LayerRelation.Blocks
        : (Layers.Touching[a] & 1 << b) != 0 ? LayerRelation.Touches
        : LayerRelation.None;
}
