using System.Numerics;
using Embermoor.Engine;

namespace Embermoor.Battle.UI.World;

/// <summary>Keeps its object parallel to the screen, however the figure turns, so that bars and texts are always straight.</summary>
public sealed class FacingCamera : Component, ILateUpdate
{
    /// <summary>The highest place on the screen for the object, just below the HUD.</summary>
    private const float UpperEdge = Screen.Height - 60;
    private const float ScreenUnitsPerMetre = 70;

    /// <summary>How far a bar with its texts reaches from a fighter's feet. Those of a crowd beyond the screen need no turning.</summary>
    private const float Reach = 6;

    /// <summary>
    /// Units by which the object is raised at the lower edge of the screen. Figures are seen from above there, so the bar would cover their
    /// heads.
    /// </summary>
    private const float LiftAtLowerEdge = 1;

    /// <summary>How far the object may slide down its figure to stay on the screen, in units.</summary>
    [Content] private float _slide = 0;

    private Transform? _parent, _bearer;

    public void LateUpdate()
    {
        if (Transform.Parent != _parent)
            (_parent, _bearer) = (Transform.Parent, GetInParents<Body>()?.Transform);
        if (Camera.Main is not { } camera || _bearer != null && !camera.Sees(_bearer.Position, Reach))
            return;

        Transform.Rotation = camera.Transform.Rotation;
        if (_slide > 0 && Transform.Parent is { Position: var place })
            Stay(camera, place);
    }

    protected override void OnEnabled() => LateUpdate();

    private void Stay(Camera camera, Vector3 place)
    {
        var height = camera.ToScreen(place).Y;
        var (beyond, belowCentre) = (height - UpperEdge, 1 - height / (Screen.Height * 0.6f));
        if (beyond > 0)
            Transform.Position = place - camera.Transform.Up * Math.Min(_slide, beyond / ScreenUnitsPerMetre);
        else if (belowCentre > 0)
            Transform.Position = place + camera.Transform.Up * LiftAtLowerEdge * Math.Min(1, belowCentre);
        else if (Transform.LocalPosition != Vector3.Zero)
            Transform.LocalPosition = Vector3.Zero;
    }
}
