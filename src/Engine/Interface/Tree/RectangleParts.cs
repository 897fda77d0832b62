using System.Numerics;

namespace Embermoor.Engine;

/// <summary>Which components shape a rectangle and what lies in it, so that drawing, layout and pointer need no look-ups.</summary>
internal sealed class RectangleParts
{
    public Canvas? Canvas;
    public Group? Group;
    public Mask? Mask;
    public Control? Control;
    public LayoutGroup? Layout;
    public LayoutElement? Element;
    public FitToContent? Fit;

    /// <summary>The scale that it keeps between animations, see <see cref="FitToScreen"/>.</summary>
    public float RestingScale = 1;

    /// <summary>In the order of the components.</summary>
    public readonly List<Graphic> Graphics = [];

    /// <summary>Waits for the layout at the end of the frame.</summary>
    public bool IsStale;

    public void ListGraphics(SceneObject owner)
    {
        Graphics.Clear();
        foreach (var component in owner.ComponentList)
        {
            if (component is Graphic { IsLive: true } graphic)
                Graphics.Add(graphic);
        }
    }
}

internal static class Axes
{
    public static Vector2 With(this Vector2 v, int axis, float value) => axis == 0 ? v with { X = value } : v with { Y = value };

    /// <summary>The matrix without depth.</summary>
    public static Matrix3x2 Flat(this in Matrix4x4 m) => new(m.M11, m.M12, m.M21, m.M22, m.M41, m.M42);
}
