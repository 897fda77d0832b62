namespace Embermoor.Engine;

/// <summary>A visible interface element that can receive the pointer: an image or a text.</summary>
public abstract class Graphic : Component
{
    private protected Graphic() { }

    public Colour Colour { get; set => Change(ref field, value); } = Colour.White;

    /// <summary>None: as the button or other control that it belongs to. Normal refuses that control's state.</summary>
    public PieceState? State { get; set => Change(ref field, value); }

    public float Alpha
    {
        get => Colour.A;
        set => Colour = Colour.WithAlpha(value);
    }

    /// <summary>Off: the pointer passes through to what lies behind.</summary>
    public bool TakesPointer { get; set => Change(ref field, value); } = true;

    /// <summary>The content's natural size, or null when any size will do.</summary>
    internal virtual float? Preferred(int axis) => null;

    /// <summary>Can be shown smaller where there is too little room.</summary>
    internal virtual bool Yields => false;

    /// <summary>Draws in local space, whose origin is the pivot.</summary>
    internal abstract void Emit(ScreenBatch batch, in DrawState paint);

    /// <summary>Where its quads lie in which build of its canvas.</summary>
    internal (Canvas? Canvas, int Build, int First, int Count) Drawn { get; set; }

    internal override void ParentChanged() => Drawn = default;

    private protected void Change<T>(ref T field, T value, bool resizes = false)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;

        field = value;
        Changed(resizes);
    }

    private protected virtual void Changed(bool resizes)
    {
        if (!IsLive || Object.Rectangle is not { } rectangle)
            return;

        Interface.Redraw(rectangle);
        if (resizes)
            Interface.SizeWritten(rectangle);
    }

    private protected override void EngineEnabled() => Relist();

    private protected override void EngineDisabled() => Relist();

    private void Relist()
    {
        if (Object.Rectangle is not { } rectangle)
            return;

        rectangle.Parts.ListGraphics(Object);
        Interface.Redraw(rectangle);
        Interface.SizeWritten(rectangle);
    }
}
