using System.Numerics;

namespace Embermoor.Engine;

/// <summary>A number between two ends, shown by how far its bar is filled, and set by dragging.</summary>
public sealed class Slider : Control, IPointerDrag
{
    /// <summary>Grows with the value: its right anchor is moved.</summary>
    public Rectangle? Fill { get; set; }

    /// <summary>Moves with the value: both its anchors are.</summary>
    public Rectangle? Handle { get; set; }

    public event Action<float>? OnChanged;

    public float Minimum { get; set { field = value; Value = Value; Show(); } }
    public float Maximum { get; set { field = value; Value = Value; Show(); } } = 1;
    public bool WholeNumbers { get; set { field = value; Value = Value; } }

    public float Value
    {
        get;
        set
        {
            // While content is loading, minimum and maximum may be set after the value.
            if (IsCreated)
                value = MathF.Max(Minimum, MathF.Min(Maximum, WholeNumbers ? MathF.Round(value) : value));
            if (field == value)
                return;

            field = value;
            Show();
            OnChanged?.Invoke(value);
        }
    }

    /// <summary>The value from 0 to 1.</summary>
    public float Fraction
    {
        get => Maximum > Minimum ? Math.Clamp((Value - Minimum) / (Maximum - Minimum), 0, 1) : 0;
        set => Value = Minimum + (Maximum - Minimum) * Math.Clamp(value, 0, 1);
    }

    void IPointerDrag.OnDrag(PointerEvent pointer) => OnPressed(pointer);

    protected override void OnPressed(PointerEvent pointer)
    {
        if (pointer.Button != 0 || !IsUsable || Object.Rectangle is not { } rectangle)
            return;

        var track = Handle?.ParentRectangle ?? Fill?.ParentRectangle ?? rectangle;
        Fraction = (track.ToLocal(new Vector3(pointer.Position, 0)).X - track.LowerLeft.X) / MathF.Max(1, track.Width);
    }

    private protected override void EngineEnabled()
    {
        base.EngineEnabled();
        Value = Value;
        Show();
    }

    private void Show()
    {
        if (!IsCreated)
            return;

        if (Fill is { } fill)
            fill.AnchorMax = fill.AnchorMax with { X = Fraction };
        if (Handle is { } handle)
            (handle.AnchorMin, handle.AnchorMax) = (handle.AnchorMin with { X = Fraction }, handle.AnchorMax with { X = Fraction });
    }
}
