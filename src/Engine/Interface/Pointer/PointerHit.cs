using System.Numerics;

namespace Embermoor.Engine;

/// <summary>Finds the topmost graphic under a point of the screen that takes the pointer.</summary>
internal static class PointerHit
{
    public static SceneObject? Find(InterfaceState state, Vector2 point)
    {
        state.Sort();
        for (var i = state.Canvases.Count - 1; i >= 0; i--)
        {
            if (state.Canvases[i] is { TakesPointer: true, Kind: not CanvasKind.World } canvas
                && IsOpen(canvas.Rectangle.ParentRectangle) && Find(canvas.Rectangle, point) is { } found)
            {
                return found;
            }
        }

        return null;
    }

    private static SceneObject? Find(Rectangle rectangle, Vector2 point)
    {
        var parts = rectangle.Parts;
        if (parts.Group is { TakesPointer: false } || (parts.Mask != null && !rectangle.Contains(point)))
            return null;

        var children = rectangle.Object.ChildList;
        for (var i = children.Count - 1; i >= 0; i--)
        {
            if (Canvas.IsDrawn(children[i]) && children[i].Rectangle!.Parts.Canvas is null or { TakesPointer: true }
                && Find(children[i].Rectangle!, point) is { } found)
            {
                return found;
            }
        }

        for (var i = 0; i < parts.Graphics.Count; i++)
        {
            if (parts.Graphics[i].TakesPointer && rectangle.Contains(point))
                return rectangle.Object;
        }

        return null;
    }

    /// <summary>Groups above a canvas that draws itself still count.</summary>
    private static bool IsOpen(Rectangle? above)
    {
        for (; above != null; above = above.ParentRectangle)
        {
            if (above.Parts.Group is { TakesPointer: false })
                return false;
        }

        return true;
    }
}
