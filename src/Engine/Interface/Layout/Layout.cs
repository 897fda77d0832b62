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

    private static void MarkBelow(Rectangle rectangle)
    {
        if (rectangle.Parts is { Layout: not null } or { Fit: not null })
            Interface.Arrange(rectangle);
        foreach (var child in rectangle.Object.ChildList)
            if (child is { ActiveInScene: true, Rectangle: { } below })
                MarkBelow(below);
    }
}
