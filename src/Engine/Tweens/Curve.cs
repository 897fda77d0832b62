using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace Embermoor.Engine;

/// <summary>A smooth curve through pairs of time and value. It never overshoots its points.</summary>
public sealed class Curve
{
    private readonly float[] _times, _values, _slopes;

    public Curve(params ReadOnlySpan<(float Time, float Value)> points)
    {
        if (points.Length == 0)
            throw new ArgumentException("A curve needs a point.", nameof(points));

        _times = new float[points.Length];
        _values = new float[points.Length];
        for (var i = 0; i < points.Length; i++)
            (_times[i], _values[i]) = points[i];
        if (!_times.AsSpan().SequenceEqual(_times.Order().ToArray()))
            throw new ArgumentException("The times of a curve must rise.", nameof(points));

        _slopes = Slopes();
    }

    /// <summary>The time of the last point.</summary>
    public float End => _times[^1];

    /// <summary>Before the first and after the last point the curve stays level.</summary>
    public float At(float time)
    {
        if (time <= _times[0])
            return _values[0];

        if (time >= _times[^1])
            return _values[^1];

        var i = 0;
        while (time >= _times[i + 1])
            i++;
        var span = _times[i + 1] - _times[i];
        var t = (time - _times[i]) / span;
        var (t2, t3) = (t * t, t * t * t);
        return _values[i] * (2 * t3 - 3 * t2 + 1) + _slopes[i] * span * (t3 - 2 * t2 + t)
            + _values[i + 1] * (3 * t2 - 2 * t3) + _slopes[i + 1] * span * (t3 - t2);
    }

    /// <summary>Reads <c>time value, time value, …</c></summary>
    internal static bool TryRead(string text, [NotNullWhen(true)] out Curve? curve)
    {
        curve = null;
        var pairs = text.Split(',');
        var points = new (float Time, float Value)[pairs.Length];
        for (var i = 0; i < pairs.Length; i++)
        {
            var pair = pairs[i].Split(' ', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
            if (pair.Length != 2 || !Number(pair[0], out points[i].Time) || !Number(pair[1], out points[i].Value)
                || i > 0 && points[i].Time < points[i - 1].Time)
            {
                return false;
            }
        }

        curve = new Curve(points);
        return true;
    }

    public static Curve Parse(string text) => TryRead(text, out var curve) ? curve
        : throw new FormatException($"pairs of a time and a value, separated by commas, with rising times; not \"{text}\"");

    private static bool Number(string text, out float number) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out number);

    /// <summary>Level at peaks and valleys, elsewhere the harmonic mean of both sides.</summary>
    private float[] Slopes()
    {
        var slopes = new float[_times.Length];
        for (var i = 0; i < slopes.Length; i++)
        {
            var (before, after) = (Slope(Math.Max(i - 1, 0)), Slope(Math.Min(i, slopes.Length - 2)));
            slopes[i] = before * after <= 0 ? 0 : 2 * before * after / (before + after);
        }

        return slopes;
    }

    private float Slope(int i)
    {
        if (i < 0 || i + 1 >= _times.Length)
            return 0;

        var span = _times[i + 1] - _times[i];
        return span > 0 ? (_values[i + 1] - _values[i]) / span : 0;
    }
}
