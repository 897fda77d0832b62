using System.Numerics;
using Embermoor.Engine;

namespace Embermoor.Battle.UI.World;

/// <summary>Lies in the plane of the picture however its figure turns, so that bars and texts are straight everywhere on the screen.</summary>
public sealed class FacingCamera : Component, ILateUpdate
{
    /// <summary>Below what the display shows at the top.</summary>
    private const float UpperEdge = Screen.Height - 60;
    private const float ScreenUnitsPerMetre = 70;

    /// <summary>How far a bar with its texts reaches from a fighter's feet. Those of a crowd beyond the screen need no turning.</summary>
    private const float Reach = 6;

    /// <summary>How far it may slide down its figure to stay in the picture.</summary>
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
        var beyond = camera.ToScreen(place).Y - UpperEdge;
        if (beyond > 0)
            Transform.Position = place - camera.Transform.Up * Math.Min(_slide, beyond / ScreenUnitsPerMetre);
        else if (Transform.LocalPosition != Vector3.Zero)
            Transform.LocalPosition = Vector3.Zero;
    }
}
