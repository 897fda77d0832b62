using System.Numerics;

namespace Embermoor.Engine;

/// <summary>Tweens of interface objects.</summary>
public static class InterfaceTweens
{
    /// <summary>Changes the anchored position.</summary>
    public static Tween SlideTo(this Rectangle rectangle, Vector2 position, double seconds) =>
        Change(rectangle, position, seconds, static r => r.AnchoredPosition, static (r, v) => r.AnchoredPosition = v);

    public static Tween SlideXTo(this Rectangle rectangle, float x, double seconds) =>
        Change(rectangle, new Vector2(x, 0),
            seconds, static r => r.AnchoredPosition, static (r, v) => r.AnchoredPosition = r.AnchoredPosition with { X = v.X });

    public static Tween SlideYTo(this Rectangle rectangle, float y, double seconds) =>
        Change(rectangle, new Vector2(0, y),
            seconds, static r => r.AnchoredPosition, static (r, v) => r.AnchoredPosition = r.AnchoredPosition with { Y = v.Y });

    public static Tween SizeTo(this Rectangle rectangle, Vector2 size, double seconds) =>
        Change(rectangle, size, seconds, static r => r.Size, static (r, v) => r.Size = v);

    public static Tween AnchorMaxTo(this Rectangle rectangle, Vector2 anchor, double seconds) =>
        Change(rectangle, anchor, seconds, static r => r.AnchorMax, static (r, v) => r.AnchorMax = v);

    /// <summary>Shakes, then returns to its position.</summary>
    public static Tween Shake(this Rectangle rectangle, Vector2 strength, double seconds, int vibrato = 10, float randomness = 90) =>
        new OscillationTween<Rectangle>(rectangle, rectangle.Object, seconds, static r => new Vector4(r.AnchoredPosition, 0, 0),
            static (r, v) => r.AnchoredPosition = new Vector2(v.X, v.Y),
            Oscillations.Shake(new Vector4(strength, 0, 0), vibrato, randomness));

    public static Tween FadeTo(this Group group, float alpha, double seconds) => ValueTween.Of(
        group, alpha, seconds, static g => g.Alpha, static (g, v) => g.Alpha = v);

    /// <summary>Fades an image or a label.</summary>
    public static Tween FadeTo(this Graphic graphic, float alpha, double seconds) => ValueTween.Of(
        graphic, alpha, seconds, static g => g.Alpha, static (g, v) => g.Alpha = v);

    public static Tween FillTo(this Image image, float fill, double seconds) => ValueTween.Of(
        image, fill, seconds, static i => i.Fill, static (i, v) => i.Fill = v);

    public static Tween ValueTo(this Slider slider, float value, double seconds) => ValueTween.Of(
        slider, value, seconds, static s => s.Value, static (s, v) => s.Value = v);

    /// <summary>To a position in fractions; (0, 1) is the upper left.</summary>
    public static Tween ScrollTo(this ScrollView view, Vector2 position, double seconds) =>
        new ValueTween<ScrollView>(view, view, new Vector4(position, 0, 0),
            seconds, static s => new Vector4(s.Position, 0, 0), static (s, v) => s.Position = new Vector2(v.X, v.Y));

    private static ValueTween<Rectangle> Change(
        Rectangle rectangle, Vector2 end, double seconds, Func<Rectangle, Vector2> read, Action<Rectangle, Vector2> write) =>
        new(rectangle, rectangle.Object,
            new Vector4(end, 0, 0), seconds, r => new Vector4(read(r), 0, 0), (r, v) => write(r, new Vector2(v.X, v.Y)));

}
