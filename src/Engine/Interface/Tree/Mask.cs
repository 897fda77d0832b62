namespace Embermoor.Engine;

/// <summary>Cuts off what reaches out of its rectangle, for drawing and for the pointer.</summary>
public sealed class Mask : RectanglePart
{
    private protected override void Register(RectangleParts parts) => parts.Mask = IsLive ? this : null;
}
