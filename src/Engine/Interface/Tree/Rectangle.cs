using System.Numerics;

namespace Embermoor.Engine;

/// <summary>
/// The transform of an interface object. Anchors are fractions of the parent; where they differ, the rectangle stretches with the parent.
/// The origin of local space is the pivot.
/// </summary>
public sealed class Rectangle : Transform
{
    private static readonly Vector2 Middle = new(0.5f, 0.5f);

    private Vector2 _shown;
    private bool _measured;

    internal Rectangle(SceneObject owner) : base(owner) { }

    public Vector2 AnchorMin { get; set => Write(ref field, value); } = Middle;
    public Vector2 AnchorMax { get; set => Write(ref field, value); } = Middle;

    /// <summary>Both anchors at one point.</summary>
    public Vector2 Anchor
    {
        get => AnchorMin;
        set => (AnchorMin, AnchorMax) = (value, value);
    }

    /// <summary>The point, as a fraction of the size, that is positioned, and about which it rotates and scales.</summary>
    public Vector2 Pivot { get; set => Write(ref field, value); } = Middle;

    /// <summary>From the anchor to the pivot. Markup calls it <c>position</c>.</summary>
    [Content(ByCodeOnly = true)]
    public Vector2 AnchoredPosition { get; set => Write(ref field, value, resized: false); }

    /// <summary>What is added to the span between the anchors, so the size itself where they lie together.</summary>
    public Vector2 Size { get; set => Write(ref field, value); } = new(100, 100);

    /// <summary>From the lower left anchor to the lower left corner.</summary>
    public Vector2 OffsetMin
    {
        get => AnchoredPosition - Size * Pivot;
        set
        {
            var moved = value - OffsetMin;
            Size -= moved;
            AnchoredPosition += moved * (Vector2.One - Pivot);
        }
    }

    /// <summary>From the upper right anchor to the upper right corner.</summary>
    public Vector2 OffsetMax
    {
        get => AnchoredPosition + Size * (Vector2.One - Pivot);
        set
        {
            var moved = value - OffsetMax;
            Size += moved;
            AnchoredPosition += moved * Pivot;
        }
    }

    /// <summary>Fills the parent but for these distances to its sides.</summary>
    public Edges Margin
    {
        get => new(OffsetMin.X, OffsetMin.Y, -OffsetMax.X, -OffsetMax.Y);
        set
        {
            (AnchorMin, AnchorMax) = (Vector2.Zero, Vector2.One);
            Size = -new Vector2(value.Left + value.Right, value.Bottom + value.Top);
            AnchoredPosition = new Vector2(value.Left, value.Bottom) + Size * Pivot;
        }
    }

    public float Width => ShownSize.X;
    public float Height => ShownSize.Y;

    /// <summary>Width and height as they come out of anchors and layout.</summary>
    public Vector2 ShownSize
    {
        get
        {
            if (!_measured)
            {
                _shown = Stretches && ParentRectangle is { } parent ? parent.ShownSize * (AnchorMax - AnchorMin) + Size : Size;
                _measured = true;
            }

            return _shown;
        }
    }

    /// <summary>The lower left corner in local space.</summary>
    public Vector2 LowerLeft => -Pivot * ShownSize;

    public override Vector3 LocalPosition
    {
        get => new(AnchorPoint + AnchoredPosition, base.LocalPosition.Z);
        set
        {
            if (base.LocalPosition.Z != value.Z)
                base.LocalPosition = new Vector3(0, 0, value.Z);
            AnchoredPosition = new Vector2(value.X, value.Y) - AnchorPoint;
        }
    }

    /// <summary>Whether a point of the world, for screen canvases of the screen, lies inside.</summary>
    public bool Contains(Vector2 point)
    {
        var local = ToLocal(new Vector3(point, Position.Z));
        var at = new Vector2(local.X, local.Y) - LowerLeft;
        return at.X >= 0 && at.Y >= 0 && at.X < Width && at.Y < Height;
    }

    /// <summary>Where a point of another rectangle's space lies in this one's.</summary>
    public Vector2 PointFrom(Rectangle other, Vector2 point)
    {
        var here = ToLocal(other.ToWorld(new Vector3(point, 0)));
        return new Vector2(here.X, here.Y);
    }

    /// <summary>The size that markup gave it. Layout overwrites <see cref="Size"/>, but keeps to this.</summary>
    internal Vector2 AuthoredSize { get; set; }

    /// <summary>Templates that build on this one can name it without the widgets around it.</summary>
    internal bool IsSlot { get; set; }

    internal Rectangle? ParentRectangle => Parent as Rectangle;

    /// <summary>What the components of the object add to the rectangle.</summary>
    internal RectangleParts Parts { get; } = new();

    private bool Stretches => AnchorMin != AnchorMax;

    private Vector2 AnchorPoint => ParentRectangle is { } parent
        ? parent.LowerLeft + parent.ShownSize * (AnchorMin + (AnchorMax - AnchorMin) * Pivot)
        : Vector2.Zero;

    /// <summary>Children were added, removed, reordered, activated or deactivated.</summary>
    internal void ContentChanged()
    {
        Interface.Redraw(this);
        if (Parts.Layout != null)
            Interface.Arrange(this);
    }

    /// <summary>For layout groups, whose writes need no new layout above.</summary>
    internal void Put(int axis, float start, float length)
    {
        if (AnchorMin[axis] != 0 || AnchorMax[axis] != 0)
        {
            AnchorMin = AnchorMin.With(axis, 0);
            AnchorMax = AnchorMax.With(axis, 0);
        }

        Size = Size.With(axis, length);
        AnchoredPosition = AnchoredPosition.With(axis, start + length * Pivot[axis]);
    }

    protected override void PlacementWritten()
    {
        base.PlacementWritten();
        Interface.Redraw(this);
    }

    internal override void CopyLocalFrom(Transform other)
    {
        if (other is Rectangle o)
        {
            (AnchorMin, AnchorMax, Pivot, Size, AnchoredPosition) = (o.AnchorMin, o.AnchorMax, o.Pivot, o.Size, o.AnchoredPosition);
            (AuthoredSize, IsSlot) = (o.AuthoredSize, o.IsSlot);
        }

        base.CopyLocalFrom(other);
    }

    private void Write(ref Vector2 field, Vector2 value, bool resized = true)
    {
        if (field == value)
            return;

        field = value;
        if (resized)
        {
            ForgetSize();
            Interface.SizeWritten(this);
        }

        PlacementWritten();
    }

    /// <summary>Invalidates the cached size, which depends on the parent.</summary>
    internal void ForgetSize()
    {
        if (!_measured)
            return;

        _measured = false;
        if (Parts.Layout != null)
            Interface.Arrange(this);
        var children = Object.ChildList;
        for (var i = 0; i < children.Count; i++)
        {
            if (children[i].Rectangle is { Stretches: true } child)
                child.ForgetSize();
        }
    }
}
