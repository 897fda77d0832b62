namespace Embermoor.Engine;

/// <summary>Makes its rectangle as large as the layout group or the label in it wants to be.</summary>
public sealed class FitToContent : Component
{
    public bool Width { get; set; } = true;
    public bool Height { get; set; } = true;

    internal bool Fits(int axis) => axis == 0 ? Width : Height;

    private protected override void EngineEnabled()
    {
        if (Object.Rectangle is not { } rectangle)
            return;
        rectangle.Parts.Fit = this;
        Interface.Arrange(rectangle);
    }

    private protected override void EngineDisabled()
    {
        if (Object.Rectangle is { } rectangle)
            rectangle.Parts.Fit = null;
    }
}
