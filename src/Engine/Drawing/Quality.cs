namespace Embermoor.Engine;

/// <summary>The graphics quality. A change applies from the next rendered frame on.</summary>
public static class Quality
{
    private const int DefaultLevel = 1;

    private static readonly Preset[] Presets =
    [
        new("Low", Scale: 0.75f, ShadowSize: 0, Particles: 0.5f, HasGrass: false, HasBloom: false),
        new("Normal", Scale: 1, ShadowSize: 1024, Particles: 1, HasGrass: true, HasBloom: false),
        new("High", Scale: 1.5f, ShadowSize: 2048, Particles: 1, HasGrass: true, HasBloom: false),
        new("Ultra", Scale: 2, ShadowSize: 4096, Particles: 1, HasGrass: true, HasBloom: true),
    ];

    public static IReadOnlyList<string> Names { get; } = Array.ConvertAll(Presets, preset => preset.Name);

    /// <summary>An index into <see cref="Names"/>. Every host starts at Normal.</summary>
    public static int Level { get; set => field = Math.Clamp(value, 0, Presets.Length - 1); } = DefaultLevel;

    /// <summary>The fraction of particles that is shown.</summary>
    public static float Particles => Presets[Level].Particles;

    /// <summary>Without them, objects get blob shadows.</summary>
    public static bool HasShadows => ShadowSize > 0;

    /// <summary>The side of the shadow map, in texels.</summary>
    internal static int ShadowSize => Presets[Level].ShadowSize;

    internal static bool HasGrass => Presets[Level].HasGrass;
    internal static bool HasBloom => Presets[Level].HasBloom;

    /// <summary>The render scale: the world's resolution relative to the window's.</summary>
    internal static float Scale => Presets[Level].Scale;

    internal static void Reset() => Level = DefaultLevel;

    private sealed record Preset(string Name, float Scale, int ShadowSize, float Particles, bool HasGrass, bool HasBloom);
}
