using System.Numerics;
using Embermoor.Engine;

namespace Embermoor.UI.Kit.Layouts;

public enum HorizontalOffsetSide : byte { None, Left, Right }

public enum VerticalOffsetSide : byte { None, Top, Bottom }

public abstract class BaseSafePosition : Component
{
    public HorizontalOffsetSide Horizontal { get; set; }
    public VerticalOffsetSide Vertical { get; set; }

    public abstract void ApplyOffset(HorizontalOffsetSide horizontal, VerticalOffsetSide vertical);

    protected override void OnStarted() => ApplyOffset(Horizontal, Vertical);
}

/// <summary>Moves its widget away from the chosen edges, out of the screen area that a notch or rounded corners may cover.</summary>
public sealed class SafePositionOffset : BaseSafePosition
{
    public override void ApplyOffset(HorizontalOffsetSide horizontal, VerticalOffsetSide vertical)
    {
        var margins = Screen.UnsafeMargins;
        var offset = new Vector2(
            horizontal switch { HorizontalOffsetSide.Left => margins.Left, HorizontalOffsetSide.Right => -margins.Right, _ => 0 },
            vertical switch { VerticalOffsetSide.Bottom => margins.Bottom, VerticalOffsetSide.Top => -margins.Top, _ => 0 });
        Rectangle.AnchoredPosition += offset / (Object.Parent?.Transform.Scale.X ?? 1);
    }
}

public sealed class SafeAreaSettings : Asset
{
    public float OffsetFromTop { get; set; }
    public bool EnableForIos { get; set; }
    public bool EnableForAll { get; set; }
}

/// <summary>Moves the top edge of its widget down by the offset in the <see cref="SafeAreaSettings"/>, if those enable it.</summary>
public sealed class SafeAreaController : Component
{
    [Content(Required = true)]
    public SafeAreaSettings SafeAreaSettings { get; set; } = null!;

    /// <summary>Moves the edge up instead, for a background that has to fill the freed space.</summary>
    public bool Invert { get; set; }

    public void UpdateSafeArea()
    {
        if (SafeAreaSettings is { EnableForIos: true } or { EnableForAll: true })
            Rectangle.OffsetMax = Rectangle.OffsetMax with { Y = SafeAreaSettings.OffsetFromTop * (Invert ? 1 : -1) };
    }

    protected override void OnCreated() => UpdateSafeArea();
}
