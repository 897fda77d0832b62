using System.Numerics;
using Embermoor.Engine;

namespace Embermoor.UI.Kit.Overlays;

/// <summary>A rotating indicator that is shown while the player has to wait.</summary>
public sealed class WaitingLoadingOverlay : Component, IUpdate
{
    [Content(Required = true)] private SceneObject _root = null!;
    [Content(Required = true)] private Transform _indicator = null!;

    /// <summary>The speed of the rotation, in degrees per frame, clockwise.</summary>
    [Content] private float _rotationSpeed = 1;

    public void Show() => _root.Active = true;
    public void Hide() => _root.Active = false;

    public void Update() => _indicator.LocalAngles -= new Vector3(0, 0, _rotationSpeed);
}
