using Embermoor.Engine;

namespace Embermoor.Battle.UI.World;

/// <summary>Lies in the plane of the picture however its figure turns, so that bars and texts are straight everywhere on the screen.</summary>
public sealed class FacingCamera : Component, ILateUpdate
{
    public void LateUpdate()
    {
        if (Camera.Main is { } camera)
            Transform.Rotation = camera.Transform.Rotation;
    }

    protected override void OnEnabled() => LateUpdate();
}
