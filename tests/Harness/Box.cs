using System.Numerics;

namespace Harness;

/// <summary>An axis-aligned area in screen units.</summary>
internal readonly record struct Box(Vector2 Min, Vector2 Max)
{
    public static Box OfScreen => new(Vector2.Zero, Screen.Size);

    public Vector2 Size => Max - Min;
    public float Area => Size.X * Size.Y;
    public Vector2 Centre => (Min + Max) / 2;

    public static Box Of(SceneObject widget) => Of(widget.Rectangle!, widget.Rectangle!.LowerLeft, widget.Rectangle.ShownSize);

    /// <summary>Where the letters are, which is often less than the label's rectangle.</summary>
    public static Box OfText(Label label)
    {
        var rectangle = label.Object.Rectangle!;
        var fitted = new Vector2(label.PreferredWidth, label.PreferredHeight) * label.ShownSize / label.Size;
        var size = Vector2.Min(rectangle.ShownSize, fitted);
        var alignment = new Vector2((int)label.AlignX / 2f, 1 - (int)label.AlignY / 2f);
        var air = new Vector2(0, Math.Min(size.Y / 2, label.ShownSize * 0.16f));
        return Of(rectangle, rectangle.LowerLeft + (rectangle.ShownSize - size) * alignment + air, size - 2 * air);
    }

    /// <param name="fraction">From (0, 0) at the lower left to (1, 1).</param>
    public Vector2 At(Vector2 fraction) => Min + Size * fraction;

    public bool Contains(Vector2 point) => point.X >= Min.X && point.X < Max.X && point.Y >= Min.Y && point.Y < Max.Y;

    private static Box Of(Rectangle space, Vector2 corner, Vector2 size)
    {
        Vector2 a = space.ToWorld(new Vector3(corner, 0)).AsVector2(), b = space.ToWorld(new Vector3(corner + size, 0)).AsVector2();
        return new Box(Vector2.Min(a, b), Vector2.Max(a, b));
    }
}
