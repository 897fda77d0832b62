using Embermoor.Battle.World.Hero;
using Embermoor.Core.Loading;
using Embermoor.Engine;

namespace Embermoor.Battle.UI.Movement;

/// <summary>The stick on the screen.</summary>
public sealed class JoystickInputSource(Joystick joystick) : IPlayerInputSource
{
    private readonly Joystick _joystick = joystick ?? throw new NullReferenceException("The joystick is missing");

    public bool IsActive => _joystick.IsPressed;
    public bool IsPressed => _joystick.IsPressed;
    public float Horizontal => _joystick.Horizontal;
    public float Vertical => _joystick.Vertical;

    public void Show() => _joystick.Object.Active = true;
    public void Hide() => _joystick.Object.Active = false;
    public void Reset() => _joystick.Reset();
}

/// <summary>Keys, or the stick of a gamepad. They drive the hero whenever they are held.</summary>
public sealed class KeyboardInputSource : IPlayerInputSource
{
    private bool _isEnabled = true;

    public bool IsActive => _isEnabled && IsPressed;
    public bool IsPressed => Horizontal != 0 || Vertical != 0;

    // Not the smoothed axes: they would go on for a moment after the key is up.
    public float Horizontal => Input.RawAxis(ConstDefaults.KeyboardInput.HorizontalAxis);
    public float Vertical => Input.RawAxis(ConstDefaults.KeyboardInput.VerticalAxis);

    public void Show() => _isEnabled = true;
    public void Hide() => _isEnabled = false;
    public void Reset() { }
}
