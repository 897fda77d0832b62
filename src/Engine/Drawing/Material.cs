using System.Numerics;

namespace Embermoor.Engine;

/// <summary>
/// Named shader values. Parts that share a material change together and are drawn separately from all others: fine for a dozen objects,
/// while a crowd uses <see cref="Look"/>.
/// </summary>
public sealed class Material : Asset
{
    /// <summary>The glow intensity: 1 is the authored colour.</summary>
    public const string GlowPowerName = "_GlowPow";

    /// <summary>An additional emissive colour. Values above 1 are allowed.</summary>
    public const string GlowColourName = "_GlowColor";

    /// <summary>Seconds since the start, for all shaders. Keeps running while the game is paused.</summary>
    public const string UnscaledTimeName = "_unscaledTime";

    private readonly Dictionary<string, Vector4> _values = [];
    private readonly Dictionary<string, Texture> _textures = [];

    /// <summary>Values that every shader sees under their names, as four numbers each.</summary>
    public static Material Global => Runtime.Current.DrawSources.Global;

    /// <summary>The brightness of its own colours: 1 is as authored.</summary>
    public float Glow
    {
        get => GetFloat(GlowPowerName, 1);
        set => Set(GlowPowerName, value);
    }

    /// <summary>Added to its own colours, as strongly as <see cref="Glow"/> says.</summary>
    public Colour GlowColour
    {
        get => GetColour(GlowColourName);
        set => Set(GlowColourName, value);
    }

    public bool Has(string name) => _values.ContainsKey(name) || _textures.ContainsKey(name);

    public float GetFloat(string name, float otherwise = 0) => _values.TryGetValue(name, out var value) ? value.X : otherwise;

    public Colour GetColour(string name, Colour otherwise = default) =>
        _values.TryGetValue(name, out var value) ? new Colour(value.X, value.Y, value.Z, value.W) : otherwise;

    public void Set(string name, float value) => _values[name] = new Vector4(value);
    public void Set(string name, Vector4 value) => _values[name] = value;
    public void Set(string name, Colour value) => _values[name] = new Vector4(value.Rgb, value.A);
    public void Set(string name, Texture value) => _textures[name] = value;

    internal Dictionary<string, Vector4> Values => _values;

    /// <summary>The fraction of its own colours that a part emits in addition.</summary>
    internal Vector3 Emission => Has(GlowColourName) ? GlowColour.Rgb * Glow : new Vector3((Glow - 1) * 0.25f);
}
