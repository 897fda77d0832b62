using System.Numerics;
using Embermoor.Engine;

namespace Embermoor.Battle.UI.Movement;

public enum AxisOptions { Both, Horizontal, Vertical }

/// <summary>The movement stick on the screen. It is pressed anywhere in its area, and reports a direction of length 1 at most.</summary>
public class Joystick : Component, IPointerDown, IPointerUp, IPointerDrag
{
    [Content(Required = true)] private Rectangle _background = null!;
    [Content(Required = true)] private Rectangle _handle = null!;
    [Content] private Rectangle? _backlight = null;
    [Content] private float _backlightInputAngleOffset = 0;
    [Content] private float _backlightResetAngleOffset = 0;

    private Vector2 _input;
    private bool _currentInputLocked;
    private bool _useDeadZone = true;
    private int _heldBy;

    /// <summary>How far the knob travels, as a part of the base's radius.</summary>
    public float HandleRange { get; set => field = MathF.Abs(value); } = 1;

    /// <summary>Share of the radius up to which a new drag reports no direction.</summary>
    public float DeadZone { get; set => field = MathF.Abs(value); }
    public AxisOptions AxisOptions { get; set; }
    public bool SnapX { get; set; }
    public bool SnapY { get; set; }

    [Content(ByCodeOnly = true)]
    public bool IsPressed { get; set; }
    public float Horizontal => SnapX ? SnapFloat(_input.X, AxisOptions.Horizontal) : _input.X;
    public float Vertical => SnapY ? SnapFloat(_input.Y, AxisOptions.Vertical) : _input.Y;
    public Vector2 Direction => new(Horizontal, Vertical);

    protected Rectangle Background => _background;

    public virtual void OnPointerDown(PointerEvent pointer)
    {
        _useDeadZone = true;
        _currentInputLocked = false;
        IsPressed = true;
        OnDrag(pointer);
    }

    public void OnDrag(PointerEvent pointer)
    {
        if (_currentInputLocked)
            return;

        var centre = _background.ToWorld(new Vector3(_background.LowerLeft + _background.ShownSize / 2, 0));
        var radius = _background.ShownSize / 2;
        _input = (pointer.Position - new Vector2(centre.X, centre.Y)) / radius;
        if (AxisOptions == AxisOptions.Horizontal)
            _input.Y = 0;
        else if (AxisOptions == AxisOptions.Vertical)
            _input.X = 0;

        HandleInput();
        _handle.AnchoredPosition = _input * radius * HandleRange;
        Turn(_backlightInputAngleOffset + (_input == Vector2.Zero ? 90 : MathF.Atan2(_input.Y, _input.X) * 180 / MathF.PI));
    }

    public virtual void OnPointerUp(PointerEvent? pointer)
    {
        IsPressed = false;
        _input = Vector2.Zero;
        _handle.AnchoredPosition = Vector2.Zero;
        Turn(_backlightResetAngleOffset);
    }

    /// <summary>Lets the stick go. The finger must be lifted and come down again.</summary>
    public void Reset()
    {
        OnPointerUp(null);
        _currentInputLocked = true;
    }

    // Another button of the mouse changes nothing while one holds the stick.
    void IPointerDown.OnPointerDown(PointerEvent pointer)
    {
        if (IsPressed)
            return;

        _heldBy = pointer.Button;
        OnPointerDown(pointer);
    }

    void IPointerDrag.OnDrag(PointerEvent pointer)
    {
        if (pointer.Button == _heldBy)
            OnDrag(pointer);
    }

    void IPointerUp.OnPointerUp(PointerEvent pointer)
    {
        if (pointer.Button == _heldBy)
            OnPointerUp(pointer);
    }

    // A disabled joystick wouldn't hear that the finger is lifted.
    protected override void OnDisabled() => Reset();

    private void HandleInput()
    {
        var magnitude = _input.Length();
        if (_useDeadZone && magnitude <= DeadZone)
        {
            _input = Vector2.Zero;
            return;
        }

        _useDeadZone = false;
        if (magnitude > 1)
            _input /= magnitude;
    }

    private void Turn(float angle)
    {
        if (_backlight != null)
            _backlight.LocalAngles = new Vector3(0, 0, angle);
    }

    /// <summary>Rounds one axis to -1, 0 or 1, so that the joystick has eight directions.</summary>
    private float SnapFloat(float value, AxisOptions axis)
    {
        if (value == 0 || AxisOptions != AxisOptions.Both)
            return MathF.Sign(value);

        var angle = Rotations.AngleBetween(new Vector3(_input, 0), Vector3.UnitY);
        var counts = axis == AxisOptions.Horizontal ? angle is >= 22.5f and <= 157.5f : angle is <= 67.5f or >= 112.5f;
        return counts ? MathF.Sign(value) : 0;
    }
}
