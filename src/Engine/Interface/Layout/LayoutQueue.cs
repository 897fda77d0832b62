namespace Embermoor.Engine;

/// <summary>The rectangles whose layout is dirty. Costs nothing while nothing changes.</summary>
internal sealed class LayoutQueue
{
    /// <summary>Layouts that still change after this many passes depend on each other in a cycle.</summary>
    private const int MostAtOnce = 20000;

    private readonly List<Rectangle> _stale = [];

    /// <summary>Sizes written during a layout pass are its results and don't dirty the layout.</summary>
    public bool IsArranging { get; private set; }

    public void Add(Rectangle rectangle)
    {
        if (rectangle.Parts.IsStale)
            return;

        rectangle.Parts.IsStale = true;
        _stale.Add(rectangle);
    }

    public void Settle()
    {
        if (_stale.Count == 0 || IsArranging)
            return;

        for (var i = 0; i < _stale.Count; i++)
        {
            if (i == MostAtOnce)
            {
                Log.Error("The layout of the interface never comes to rest.", _stale[i].Object);
                break;
            }

            if (_stale[i].Parts.IsStale)
                Arrange(Top(_stale[i]));
        }

        for (var i = 0; i < _stale.Count; i++)
            _stale[i].Parts.IsStale = false;
        _stale.Clear();
    }

    /// <summary>The size that a parent layout group should give to a rectangle.</summary>
    /// <param name="own">Whether it may go on as large as it is.</param>
    public static float Preferred(Rectangle rectangle, int axis, bool own = true)
    {
        var wanted = Unlimited(rectangle, axis, own);
        return axis == 0 && rectangle.Parts.Element is { } element ? Math.Clamp(wanted, element.MinWidth, element.MaxWidth) : wanted;
    }

    private static float Unlimited(Rectangle rectangle, int axis, bool own)
    {
        var parts = rectangle.Parts;
        if (parts.Element is { } element && (axis == 0 ? element.PreferredWidth : element.PreferredHeight) is >= 0 and var wanted)
            return wanted;

        var least = own ? rectangle.AuthoredSize[axis] : 0;
        if (axis == 0 && parts.Element?.GrowsWith is { Parts.Layout: { } row } face)
            return MathF.Max(least, row.Preferred(0) - face.Size.X);

        if (parts.Layout is { } layout)
            return MathF.Max(parts.Fit?.Fits(axis) == true ? 0 : least, layout.Preferred(axis));

        foreach (var graphic in parts.Graphics)
        {
            if (graphic.Preferred(axis) is { } content)
                return content;
        }

        return own ? rectangle.ShownSize[axis] : 0;
    }

    private void Arrange(Rectangle top)
    {
        IsArranging = true;
        try
        {
            // Heights can depend on widths: a narrow text has more lines.
            Arrange(top, 0, isTop: true);
            Arrange(top, 1, isTop: true);
            MarkDone(top);
        }
        finally
        {
            IsArranging = false;
        }
    }

    private static void Arrange(Rectangle rectangle, int axis, bool isTop)
    {
        var parts = rectangle.Parts;
        if (isTop && parts.Fit is { } fit && fit.Fits(axis))
            rectangle.Size = rectangle.Size.With(axis, rectangle.Size[axis] + Preferred(rectangle, axis) - rectangle.ShownSize[axis]);
        if (parts.Element?.GrowsWith is { } face)
            Arrange(face, axis, isTop: false);
        if (parts.Layout is not { } layout)
            return;

        layout.Arrange(axis);
        var children = rectangle.Object.ChildList;
        for (var i = 0; i < children.Count; i++)
        {
            if (children[i] is { Active: true, Rectangle: { } child })
                Arrange(child, axis, isTop: false);
        }
    }

    private static void MarkDone(Rectangle rectangle)
    {
        rectangle.Parts.IsStale = false;
        if (rectangle.Parts.Element?.GrowsWith is { } face)
            MarkDone(face);
        if (rectangle.Parts.Layout == null)
            return;

        var children = rectangle.Object.ChildList;
        for (var i = 0; i < children.Count; i++)
        {
            if (children[i] is { Active: true, Rectangle: { } child })
                MarkDone(child);
        }
    }

    /// <summary>The topmost of an unbroken chain of nested layout groups.</summary>
    private static Rectangle Top(Rectangle rectangle)
    {
        while (rectangle.ParentRectangle is { } parent && (parent.Parts.Layout != null || parent.Parts.Element?.GrowsWith == rectangle))
            rectangle = parent;
        return rectangle;
    }
}
