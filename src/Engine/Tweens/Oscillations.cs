using System.Numerics;

namespace Embermoor.Engine;

/// <summary>The offsets of punch and shake tweens at a time between 0 and 1.</summary>
internal static class Oscillations
{
    /// <summary>A punch: one kick, then a decaying oscillation.</summary>
    /// <param name="vibrato">The number of oscillations.</param>
    /// <param name="elasticity">How far it swings to the other side: 0 not at all, 1 as far.</param>
    public static Func<float, Vector4> Punch(Vector4 strength, int vibrato, float elasticity) => t =>
    {
        var wave = MathF.Sin(t * MathF.PI * Math.Max(1, vibrato));
        return strength * ((wave < 0 ? wave * elasticity : wave) * (1 - t) * (1 - t));
    };

    /// <summary>
    /// A decaying shake. <paramref name="randomness"/> is the angle by which a jolt may deviate from the opposite of the last one.
    /// </summary>
    public static Func<float, Vector4> Shake(Vector4 strength, int vibrato, float randomness, bool fadeOut = true)
    {
        var points = new Vector4[Math.Max(2, vibrato) + 1];
        var angle = VisualRandom.Range(0, 360f);
        for (var i = 1; i < points.Length - 1; i++)
        {
            angle += 180 + VisualRandom.Range(-randomness, randomness);
            var (sin, cos) = MathF.SinCos(angle * MathF.PI / 180);
            points[i] = strength * new Vector4(cos, sin, cos, 0) * (fadeOut ? 1 - i / (points.Length - 1f) : 1);
        }

        return t =>
        {
            var at = t * (points.Length - 1);
            var i = Math.Min((int)at, points.Length - 2);
            return Vector4.Lerp(points[i], points[i + 1], Ease.SineInOut.At(at - i));
        };
    }
}
