using System.Numerics;
using Embermoor.Engine;

namespace Embermoor.Battle.UI.Movement;

/// <summary>
/// A joystick whose base moves to where it is pressed. When it is released, it returns to its place and its authored alpha.
/// </summary>
public sealed class FloatingJoystick : Joystick
{
    [Content(Required = true)] private Group _group = null!;

    private Vector2 _startPosition;
    private float _restAlpha;

    public override void OnPointerDown(PointerEvent pointer)
    {
        _group.Alpha = 1;
        Background.Position = new Vector3(pointer.Position, Background.Position.Z);
        base.OnPointerDown(pointer);
    }

    public override void OnPointerUp(PointerEvent? pointer)
    {
        base.OnPointerUp(pointer);
        _group.Alpha = _restAlpha;
        Background.AnchoredPosition = _startPosition;
    }

    protected override void OnCreated() => (_startPosition, _restAlpha) = (Background.AnchoredPosition, _group.Alpha);
}
