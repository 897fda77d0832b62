using Embermoor.Engine;

namespace Embermoor.UI.Kit.Overlays;

/// <summary>The sign of a <see cref="Tooltip"/>. It vanishes when a key is pressed or the hero walks, or it would cover the fight.</summary>
public sealed class TooltipSign : Component, IUpdate
{
    public static bool IsInTheWay => Input.AnyPressed || Input.RawAxis("Horizontal") != 0 || Input.RawAxis("Vertical") != 0;

    public void Update()
    {
        if (IsInTheWay)
            Object.Destroy();
    }
}
