namespace Embermoor.Engine;

/// <summary>Clips drawing and pointer input to its rectangle.</summary>
public sealed class Mask : RectanglePart
{
    private protected override void Register(RectangleParts parts) => parts.Mask = IsLive ? this : null;
}
