using System.Numerics;
using Embermoor.Engine;

namespace Embermoor.Battle.UI.Movement;

/// <summary>Its base jumps under the finger.</summary>
public sealed class FloatingJoystick : Joystick
{
    private Vector2 _startPosition;

    public override void OnPointerDown(PointerEvent pointer)
    {
        Background.Position = new Vector3(pointer.Position, Background.Position.Z);
        base.OnPointerDown(pointer);
    }

    public override void OnPointerUp(PointerEvent? pointer)
    {
        base.OnPointerUp(pointer);
        Background.AnchoredPosition = _startPosition;
    }

    protected override void OnCreated() => _startPosition = Background.AnchoredPosition;
}
