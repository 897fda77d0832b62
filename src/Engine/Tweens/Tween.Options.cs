using System.Numerics;

namespace Embermoor.Engine;

public abstract partial class Tween
{
    private int _loops = 1;
    private LoopKind _loopKind;
    private Action? _onStart, _onUpdate, _onEnd;

    private protected Ease Shape { get; set; }
    private protected bool IsIncremental => _loopKind == LoopKind.Incremental;
    private protected bool IsThereAndBack => _loopKind == LoopKind.PingPong;

    public Tween Ease(Ease ease)
    {
        Shape = ease;
        return this;
    }

    /// <summary>Waits before it begins; on a running tween, before it continues.</summary>
    public Tween Delay(double seconds)
    {
        (_delay, _waited) = (seconds, 0);
        return this;
    }

    public Tween Loop(int times = Endless, LoopKind kind = LoopKind.Restart)
    {
        if (times != Endless && times < 1)
            throw new ArgumentOutOfRangeException(nameof(times), "A tween runs at least once.");

        (_loops, _loopKind) = (times, kind);
        return this;
    }

    /// <summary>The end value is relative to the start value.</summary>
    public Tween Relative()
    {
        MakeRelative();
        return this;
    }

    /// <summary>Sets the start value, instead of reading the current one.</summary>
    public Tween From(float value) => From(new Vector4(value));
    public Tween From(Vector2 value) => From(new Vector4(value, 0, 0));
    public Tween From(Vector3 value) => From(new Vector4(value, 0));
    public Tween From(Colour value) => From(new Vector4(value.Rgb, value.A));

    /// <summary>Retargets the tween: from the current value to a new end.</summary>
    public Tween To(float value, double seconds) => To(new Vector4(value), seconds);
    public Tween To(Vector2 value, double seconds) => To(new Vector4(value, 0, 0), seconds);
    public Tween To(Vector3 value, double seconds) => To(new Vector4(value, 0), seconds);
    public Tween To(Colour value, double seconds) => To(new Vector4(value.Rgb, value.A), seconds);

    public Tween OnStart(Action call)
    {
        _onStart += call;
        return this;
    }

    public Tween OnUpdate(Action call)
    {
        _onUpdate += call;
        return this;
    }

    /// <summary>At the end, also after <see cref="Complete"/>, not after <see cref="Stop"/>.</summary>
    public Tween OnEnd(Action call)
    {
        _onEnd += call;
        return this;
    }

    /// <summary>Follows another clock than its owner's.</summary>
    public Tween On(Clock clock)
    {
        _clock = clock;
        _seen = clock.Frames;
        return this;
    }

    /// <summary>Stops when the owner is destroyed, and follows its clock. It keeps running while the owner is inactive.</summary>
    public Tween Bind(IDestroyable owner)
    {
        Owner = owner;
        return On(Tweens.ClockOf(owner));
    }

    /// <summary>Lets it be played again after its end.</summary>
    public Tween Keep()
    {
        _kept = true;
        return this;
    }

    private Tween From(Vector4 value)
    {
        ChangeFrom(value);
        return this;
    }

    private Tween To(Vector4 value, double seconds)
    {
        ChangeEnd(value, seconds);
        (_time, _waited) = (0, _delay);
        _begun = false;
        return this;
    }
}
