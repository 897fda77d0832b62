namespace Embermoor.Engine;

/// <summary>Where rectangles and widgets report what has changed.</summary>
internal static class Interface
{
    /// <summary>Marks the canvases above as dirty, and nested canvases below that draw separately.</summary>
    public static void Redraw(Rectangle changed)
    {
        var isDone = false;
        for (var at = changed; at != null && !isDone; at = at.ParentRectangle)
        {
            if (at.Parts.Canvas is { } canvas)
            {
                canvas.Changed(changed);
                isDone = canvas.IsRoot;
            }
        }

        if (!Runtime.IsRunning)
            return;

        var inner = Runtime.Current.Interface.InnerCanvases;
        for (var i = 0; i < inner.Count; i++)
        {
            if (inner[i].Object.IsWithin(changed.Object))
                inner[i].Changed(changed);
        }
    }

    /// <summary>Queues a layout pass for the end of the frame.</summary>
    public static void Arrange(Rectangle rectangle)
    {
        if (Runtime.IsRunning && rectangle.Object.ActiveInScene)
            Runtime.Current.Interface.Arranger.Add(rectangle);
    }

    /// <summary>An object's actual or preferred size changed, so its layout group has to run again.</summary>
    public static void SizeWritten(Rectangle rectangle)
    {
        if (!Runtime.IsRunning || Runtime.Current.Interface.Arranger.IsArranging)
            return;

        if (rectangle.Parts.Fit != null)
            Arrange(rectangle);
        if (rectangle.ParentRectangle is { Parts.Layout: not null } parent)
            Arrange(parent);
    }
}
