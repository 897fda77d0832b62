using System.Numerics;

namespace Harness;

/// <summary>What a player sees of the interface, and can press.</summary>
public static class Widgets
{
    /// <summary>Those of all canvases on the screen.</summary>
    public static List<T> AllVisible<T>() where T : Component =>
        [.. Runtime.Current.Interface.Canvases.SelectMany(canvas => Visible<T>(canvas.Object)).Distinct()];

    public static List<T> Visible<T>(SceneObject root) where T : Component => root.GetAllInChildren<T>().FindAll(IsVisible);

    /// <summary>Active, and neither faded out nor shrunk to nothing. It may still be covered, or scrolled out of view.</summary>
    public static bool IsVisible(Component widget)
    {
        if (!widget.IsLive || widget.Object.Rectangle is not { } rectangle || Math.Abs(rectangle.Scale.Y) < 0.01f)
            return false;

        for (var at = rectangle; at != null; at = at.ParentRectangle)
        {
            if (at.Parts.Group is { Alpha: <= 0.01f } || at.Parts.Canvas is { IsLive: false } or { Kind: CanvasKind.World })
                return false;
        }

        return true;
    }

    /// <summary>A control that covers most of the screen, such as the one that takes a click beside a dialog.</summary>
    public static bool IsBackdrop(Control control) => Box.Of(control.Object).Area > Box.OfScreen.Area / 2;

    /// <summary>The object that a click there would land on.</summary>
    public static SceneObject? HitAt(Vector2 point) => PointerHit.Find(Runtime.Current.Interface, point);

    /// <param name="path">Its name, or with those of some of its ancestors: "Buy", "Offers/Buy".</param>
    public static bool HasPath(SceneObject widget, string path)
    {
        var names = path.Split('/');
        if (widget.Name != names[^1])
            return false;

        var left = names.Length - 1;
        for (var at = widget.Parent; at != null && left > 0; at = at.Parent)
        {
            if (at.Name == names[left - 1])
                left--;
        }

        return left == 0;
    }
}
