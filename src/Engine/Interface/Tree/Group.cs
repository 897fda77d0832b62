namespace Embermoor.Engine;

/// <summary>Fades, greys out or makes untouchable everything at and below it.</summary>
public sealed class Group : Component
{
    /// <summary>Multiplied with that of groups above.</summary>
    public float Alpha { get; set => Change(ref field, value); } = 1;

    /// <summary>Off: buttons and other widgets below do nothing and look like it.</summary>
    public bool Interactable { get; set => Change(ref field, value); } = true;

    /// <summary>Off: touches go through to what lies behind.</summary>
    public bool TakesPointer { get; set => Change(ref field, value); } = true;

    private void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        if (IsLive && Object.Rectangle is { } rectangle)
            Interface.Redraw(rectangle);
    }

    private protected override void EngineEnabled()
    {
        if (Object.Rectangle is not { } rectangle)
            return;
        rectangle.Parts.Group = this;
        Interface.Redraw(rectangle);
    }

    private protected override void EngineDisabled()
    {
        if (Object.Rectangle is not { } rectangle)
            return;
        rectangle.Parts.Group = null;
        Interface.Redraw(rectangle);
    }
}
