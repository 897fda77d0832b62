namespace Embermoor.Engine;

/// <summary>Overrides how the parent layout group sizes this object.</summary>
public sealed class LayoutElement : RectanglePart
{
    /// <summary>Below 0: as large as its content, or as it is.</summary>
    public float PreferredWidth { get; set => Change(ref field, value); } = -1;
    public float PreferredHeight { get; set => Change(ref field, value); } = -1;

    /// <summary>It never asks for less, however short its text is.</summary>
    public float MinWidth { get; set => Change(ref field, value); }

    /// <summary>It never asks for more, however long its text is.</summary>
    public float MaxWidth { get; set => Change(ref field, value); } = float.PositiveInfinity;

    /// <summary>
    /// A child with a row that stretches across it, such as the face of a button. It asks for the width that this row needs, at least
    /// for its own, and gives way where there is too little room.
    /// </summary>
    public Rectangle? GrowsWith { get; set; }

    /// <summary>Its weight when a row or column distributes the remaining space.</summary>
    public float Share { get; set => Change(ref field, value); }

    /// <summary>The layout group skips it.</summary>
    public bool Ignored { get; set => Change(ref field, value); }

    private protected override void Register(RectangleParts parts) => parts.Element = IsLive ? this : null;
    private protected override void Changed(Rectangle rectangle) => Interface.SizeWritten(rectangle);
}
