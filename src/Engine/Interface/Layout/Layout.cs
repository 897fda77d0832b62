namespace Embermoor.Engine;

/// <summary>Forces a layout pass now instead of at the end of the frame.</summary>
public static class Layout
{
    /// <summary>One object and what is below it.</summary>
    public static void Rebuild(Rectangle rectangle)
    {
        MarkBelow(rectangle);
        RebuildAll();
    }

    public static void RebuildAll() => Runtime.Current.Interface.Arranger.Settle();

    /// <summary>Whether it reaches sideways out of one of the layout groups that it lies
    /// in. What scrolls sideways grows with its content.</summary>
    internal static bool LeavesItsGroup(Rectangle rectangle)
    {
        for (var at = rectangle; at.Parts.Element is not { Ignored: true }
            && at.ParentRectangle is { Parts.Layout: not null } group; at = group)
        {
            var left = group.PointFrom(rectangle, rectangle.LowerLeft).X - group.LowerLeft.X;
            var right = group.PointFrom(rectangle, rectangle.LowerLeft + rectangle.ShownSize).X - group.LowerLeft.X;
            if (left < -1 || right > group.Width + 1)
                return true;
        }

        return false;
    }

    private static void MarkBelow(Rectangle rectangle)
    {
        if (rectangle.Parts is { Layout: not null } or { Fit: not null })
            Interface.Arrange(rectangle);
        foreach (var child in rectangle.Object.ChildList)
        {
            if (child is { ActiveInScene: true, Rectangle: { } below })
                MarkBelow(below);
        }
    }
}
