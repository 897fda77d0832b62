using System.Numerics;

namespace Embermoor.Engine;

/// <summary>Makes tweens of components' own values.</summary>
internal static class ValueTween
{
    public static Tween Of<T>(T component, float end, double seconds, Func<T, float> read, Action<T, float> write) where T : Component =>
        new ValueTween<T>(component, component, new Vector4(end), seconds, c => new Vector4(read(c)), (c, v) => write(c, v.X));

    public static Tween Of<T>(T component, Colour end, double seconds, Func<T, Colour> read, Action<T, Colour> write) where T : Component =>
        new ValueTween<T>(component, component, new Vector4(end.Rgb, end.A), seconds,
            c => new Vector4(read(c).Rgb, read(c).A), (c, v) => write(c, new Colour(v.X, v.Y, v.Z, v.W)));
}

/// <summary>Interpolates one value of a target from its start to its end.</summary>
internal class ValueTween<T> : Tween where T : class
{
    private readonly T _target;
    private readonly Func<T, Vector4> _read;
    private readonly Action<T, Vector4> _write;
    private Vector4? _from;
    private Vector4 _given;
    private bool _relative;
    private int _passes;

    public ValueTween(T target, IDestroyable? owner, Vector4 end, double seconds, Func<T, Vector4> read, Action<T, Vector4> write)
        : base(target, owner)
    {
        (_target, _read, _write, _given) = (target, read, write, end);
        Length = Math.Max(0, seconds);
    }

    protected Vector4 Start { get; private set; }
    protected Vector4 End { get; private set; }

    private protected override void Begin()
    {
        Start = _from ?? _read(_target);
        End = _relative ? Sum(Start, _given) : _given;
    }

    private protected override void Show(double progress, int pass, bool quietly) =>
        _write(_target, At((float)progress, _passes + (IsIncremental ? pass : 0)));

    /// <param name="passes">How many incremental passes have been completed.</param>
    protected virtual Vector4 At(float progress, int passes) => Start + (End - Start) * (Shape.At(progress) + passes);

    protected virtual Vector4 Sum(Vector4 start, Vector4 change) => start + change;

    internal override void Shift(int passes) => _passes = passes;

    private protected override void ChangeFrom(Vector4 value) => _from = value;
    private protected override void MakeRelative() => _relative = true;

    private protected override void ChangeEnd(Vector4 value, double seconds)
    {
        (_from, _relative, _passes, _given) = (null, false, 0, value);
        Length = Math.Max(0, seconds);
    }
}

/// <summary>Rotates along the shortest arc.</summary>
internal sealed class RotationTween(
    Transform target, Quaternion end, double seconds, Func<Transform, Vector4> read, Action<Transform, Vector4> write)
    : ValueTween<Transform>(target, target.Object, end.AsVector4(), seconds, read, write)
{
    // Slerp also extrapolates, which overshooting easings need.
    protected override Vector4 At(float progress, int passes) =>
        Quaternion.Slerp(Start.AsQuaternion(), End.AsQuaternion(), Shape.At(progress) + passes).AsVector4();

    protected override Vector4 Sum(Vector4 start, Vector4 change) => (start.AsQuaternion() * change.AsQuaternion()).AsVector4();
}

/// <summary>Flies to a point in arcs.</summary>
internal sealed class JumpTween(Transform target, Vector3 end, float height, int jumps, double seconds)
    : ValueTween<Transform>(
        target, target.Object, new Vector4(end, 0), seconds, static t => new(t.Position, 0), static (t, v) => t.Position = v.AsVector3())
{
    protected override Vector4 At(float progress, int passes)
    {
        var arc = progress * jumps % 1;
        return Start + (End - Start) * (progress + passes) + Vector4.UnitY * (height * 4 * arc * (1 - arc));
    }
}

/// <summary>Oscillates around a value and returns to it exactly.</summary>
internal sealed class OscillationTween<T>(
    T target, IDestroyable? owner, double seconds, Func<T, Vector4> read, Action<T, Vector4> write, Func<float, Vector4> offset)
    : ValueTween<T>(target, owner, default, seconds, read, write) where T : class
{
    protected override Vector4 At(float progress, int passes) => progress is <= 0 or >= 1 ? Start : Start + offset(progress);
}
