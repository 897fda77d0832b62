namespace Embermoor.Engine;

/// <summary>Fades, greys out or makes untouchable everything at and below it.</summary>
public sealed class Group : Component
{
    /// <summary>Multiplied with that of groups above.</summary>
    public float Alpha
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Redraw();
        }
    } = 1;

    /// <summary>Off: buttons and other widgets below do nothing and look like it.</summary>
    public bool Interactable
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Redraw();
        }
    } = true;

    /// <summary>Off: touches go through to what lies behind.</summary>
    public bool TakesPointer { get; set; } = true;

    private void Redraw()
    {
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
