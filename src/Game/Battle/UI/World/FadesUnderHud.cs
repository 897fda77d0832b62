using System.Numerics;
using Embermoor.Battle.UI.Hud;
using Embermoor.Engine;

namespace Embermoor.Battle.UI.World;

/// <summary>Lets a sign in the world fade while it slides under the HUD, where nobody could read it.</summary>
public sealed class FadesUnderHud : Component, ILateUpdate
{
    private const float FadeDistance = 30;

    /// <summary>Half the size of the sign on the screen.</summary>
    [Content] private Vector2 _reach = new(90, 27);

    [Content] private List<Group> _groups = [];

    public void LateUpdate()
    {
        if (Camera.Main is not { } camera)
            return;

        var depth = HudCover.Instance.GetDepth(camera.ToScreen(Transform.Position), _reach);
        foreach (var group in _groups)
            group.Alpha = Math.Clamp(1 - depth / FadeDistance, 0, 1);
    }
}
