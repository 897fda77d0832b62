namespace Embermoor.Engine;

/// <summary>Cuts off what reaches out of its rectangle, for drawing and for the pointer.</summary>
public sealed class Mask : Component
{
    private protected override void EngineEnabled()
    {
        if (Object.Rectangle is not { } rectangle)
            return;
        rectangle.Parts.Mask = this;
        Interface.Redraw(rectangle);
    }

    private protected override void EngineDisabled()
    {
        if (Object.Rectangle is not { } rectangle)
            return;
        rectangle.Parts.Mask = null;
        Interface.Redraw(rectangle);
    }
}
