using System.Numerics;

namespace Embermoor.Engine;

/// <summary>
/// The one rule by which windows fit every screen: what is wider than the screen shrinks to its width, all else keeps its size. Beside a
/// camera it widens the view alike, so that a figure keeps its place in a window of full width.
/// </summary>
public sealed class FitToScreen : Component, ILateUpdate
{
    /// <summary>Large windows are laid out for a screen of 16:9.</summary>
    public const float DesignWidth = 1920;

    private Camera? _camera;
    private float _fieldOfView, _applied;

    /// <summary>A further factor, for the motion of opening.</summary>
    [Content(ByCodeOnly = true)]
    public float Zoom
    {
        get;
        set
        {
            field = value;
            if (IsLive)
                LateUpdate();
        }
    } = 1;

    public void LateUpdate()
    {
        var fit = MathF.Min(1, Screen.Width / (Object.Rectangle?.Width ?? DesignWidth));
        var scale = Zoom * fit;
        if (scale == _applied)
            return;

        _applied = scale;
        Object.Rectangle?.Parts.RestingScale = fit;
        if (_camera == null)
            Transform.LocalScale = new Vector3(scale, scale, 1);
        else
            _camera.FieldOfView = 2 * float.RadiansToDegrees(MathF.Atan(MathF.Tan(float.DegreesToRadians(_fieldOfView / 2)) / scale));
    }

    protected override void OnCreated()
    {
        _camera = Get<Camera>();
        _fieldOfView = _camera?.FieldOfView ?? 0;
    }

    protected override void OnEnabled() => LateUpdate();
}
