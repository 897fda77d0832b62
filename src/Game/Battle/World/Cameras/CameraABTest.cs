using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.Battle.World.Cameras;

/// <summary>Gives the battle camera another field of view and speed, for players in a test group.</summary>
public sealed class CameraABTest : Component
{
    [Content(Required = true)] private CameraMovingController _cameraMovingController = null!;
    [Content(Required = true)] private Camera _camera = null!;
    [Content(Required = true)] private string _id = "";
    [Content] private int _defaultFOV = 42;
    [Content] private int _ultimateFOV = 46;
    [Content] private float _offsetSpeed = 6;
    [Content] private float _cameraSpeed = 1;

    protected override void OnStarted()
    {
        if (!GameCore.Instance.DefsManager.CommonData.AbTestingData.TryGetValue(_id.Trim(), out var test))
            return;

        if (!test.IsEnabled)
        {
            Destroy();
            return;
        }

        _cameraMovingController.SetProperties(_defaultFOV, _ultimateFOV, _offsetSpeed, _cameraSpeed);
        _camera.FieldOfView = _defaultFOV;
    }
}
