using System.Numerics;
using Embermoor.Engine;

namespace Embermoor.Battle.UI.World;

/// <summary>Lies in the plane of the picture however its figure turns, so that bars and texts are straight everywhere on the screen.</summary>
public sealed class FacingCamera : Component, ILateUpdate
{
    /// <summary>Below what the display shows at the top.</summary>
    private const float UpperEdge = Screen.Height - 60;
    private const float ScreenUnitsPerMetre = 70;

    /// <summary>How far a bar with its texts reaches from its place. Those of a crowd beyond the screen need no turning.</summary>
    private const float Reach = 3;

    /// <summary>How far it may slide down its figure to stay in the picture.</summary>
    [Content] private float _slide = 0;

    public void LateUpdate()
    {
        var place = (Transform.Parent ?? Transform).Position;
        if (Camera.Main is not { } camera || _slide > 0 && !camera.Sees(place, Reach + _slide))
            return;

        Transform.Rotation = camera.Transform.Rotation;
        if (_slide > 0 && Transform.Parent != null)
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
