using System.Numerics;

namespace Embermoor.Engine;

/// <summary>Random numbers for visuals only, seeded by the host. Rules use their own seeded generators.</summary>
public static class VisualRandom
{
    private static Random Random => Runtime.Current.Random;

    /// <summary>In [0, 1).</summary>
    public static float Value => Random.NextSingle();

    public static float Range(float low, float high) => low + (high - low) * Random.NextSingle();

    /// <summary>An integer; the upper bound is exclusive.</summary>
    public static int Range(int low, int high) => high <= low ? low : Random.Next(low, high);

    /// <summary>A random point inside the unit circle.</summary>
    public static Vector2 InUnitCircle()
    {
        var (sin, cos) = MathF.SinCos(Random.NextSingle() * MathF.Tau);
        return new Vector2(cos, sin) * MathF.Sqrt(Random.NextSingle());
    }

    /// <summary>A random point inside the unit sphere.</summary>
    public static Vector3 InUnitSphere()
    {
        var y = Range(-1f, 1f);
        var (sin, cos) = MathF.SinCos(Random.NextSingle() * MathF.Tau);
        var ring = MathF.Sqrt(1 - y * y);
        return new Vector3(cos * ring, y, sin * ring) * MathF.Cbrt(Random.NextSingle());
    }
}
