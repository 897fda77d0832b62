using System.Numerics;
using Embermoor.Engine;

namespace Embermoor.UI.Kit;

/// <summary>Fits its rectangle to the safe area of the screen, once.</summary>
public sealed class UIScaler : Component
{
    protected override void OnStarted()
    {
        var (min, max) = Device.SafeArea ?? (Vector2.Zero, Device.WindowPixels);
        (Rectangle.AnchorMin, Rectangle.AnchorMax) = (min / Device.WindowPixels, max / Device.WindowPixels);
    }
}
