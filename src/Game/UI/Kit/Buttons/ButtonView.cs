using System.Numerics;
using Embermoor.Engine;

namespace Embermoor.UI.Kit.Buttons;

/// <summary>Makes a button a little smaller while it is held.</summary>
public sealed class ButtonView : Component
{
    private const double Duration = 0.1;

    [Content] private bool _tweening = true;
    [Content] private Rectangle? _tweenTarget = null;
    [Content] private Vector3 _tweenScale = new(0.95f, 0.95f, 1);

    private Vector3 _defaultScale;
    private Tween? _tween;

    public void ScaleOnHold(bool isHolding)
    {
        if (!_tweening)
            return;

        _tween?.Stop();
        _tween = (_tweenTarget ?? Rectangle).ScaleTo(isHolding ? _tweenScale : _defaultScale, Duration);
    }

    protected override void OnCreated() => _defaultScale = Transform.LocalScale;

    protected override void OnDisabled()
    {
        // The release is not reported to a disabled object.
        if (_tween != null)
            ScaleOnHold(false);
    }
}
