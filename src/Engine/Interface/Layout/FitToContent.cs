namespace Embermoor.Engine;

/// <summary>Resizes its rectangle to the preferred size of its layout group or label.</summary>
public sealed class FitToContent : RectanglePart
{
    public bool Width { get; set => Change(ref field, value); } = true;
    public bool Height { get; set => Change(ref field, value); } = true;

    internal bool Fits(int axis) => axis == 0 ? Width : Height;

    private protected override void Register(RectangleParts parts) => parts.Fit = IsLive ? this : null;
    private protected override void Changed(Rectangle rectangle) => Interface.SizeWritten(rectangle);
}
