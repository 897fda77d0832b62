namespace Embermoor.Engine;

/// <summary>An easing function for tweens and clips: a named one or a curve. The default is <see cref="QuadOut"/>.</summary>
public readonly struct Ease
{
    private readonly Func<float, float>? _shape;

    private Ease(Func<float, float> shape) => _shape = shape;

    public Ease(Curve curve) : this(curve.At) { }

    public static Ease Linear { get; } = new(static t => t);

    /// <summary>Another name for <see cref="Linear"/>.</summary>
    public static Ease Flash => Linear;
    public static Ease SineIn { get; } = new(static t => 1 - MathF.Cos(t * MathF.PI / 2));
    public static Ease SineOut { get; } = new(static t => MathF.Sin(t * MathF.PI / 2));
    public static Ease SineInOut { get; } = new(static t => 0.5f - MathF.Cos(t * MathF.PI) / 2);
    public static Ease QuadIn { get; } = new(static t => t * t);
    public static Ease QuadOut { get; } = new(static t => t * (2 - t));
    public static Ease QuadInOut { get; } = InOut(QuadIn);
    public static Ease CubicIn { get; } = new(static t => t * t * t);
    public static Ease CubicOut { get; } = Out(CubicIn);
    public static Ease CubicInOut { get; } = InOut(CubicIn);
    public static Ease BackIn { get; } = new(static t => t * t * (2.70158f * t - 1.70158f));
    public static Ease BackOut { get; } = Out(BackIn);
    public static Ease BackInOut { get; } = InOut(new Ease(static t => t * t * (3.59491f * t - 2.59491f)));
    public static Ease ElasticIn { get; } = new(
        static t => t is <= 0 or >= 1 ? t : -MathF.Pow(2, 10 * t - 10) * MathF.Sin((t * 10 - 10.75f) * MathF.Tau / 3));
    public static Ease ElasticOut { get; } = Out(ElasticIn);
    public static Ease ElasticInOut { get; } = InOut(ElasticIn);

    public static IReadOnlyDictionary<string, Ease> ByName { get; } = typeof(Ease).GetProperties()
        .Where(p => p.PropertyType == typeof(Ease))
            .ToDictionary(p => p.Name, p => (Ease)p.GetValue(null)!, StringComparer.OrdinalIgnoreCase);

    public float At(float t) => _shape == null ? t * (2 - t) : _shape(t);

    /// <summary>Reads a name, or a curve as <c>time value, time value, …</c></summary>
    public static Ease Parse(string text) =>
        ByName.TryGetValue(text, out var ease) ? ease
        : Curve.TryRead(text, out var curve) ? new Ease(curve)
        : throw new FormatException($"one of {string.Join(", ", ByName.Keys)}, or a curve like 0 0, 0.2 1.1, 0.3 1; not \"{text}\"");

    private static Ease Out(Ease into) => new(t => 1 - into.At(1 - t));
    private static Ease InOut(Ease into) => new(t => t < 0.5f ? into.At(t * 2) / 2 : 1 - into.At(2 - t * 2) / 2);
}
