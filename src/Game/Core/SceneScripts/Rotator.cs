using System.Numerics;
using Embermoor.Engine;

namespace Embermoor.Core.SceneScripts;

/// <summary>Spins its object about its own up axis.</summary>
public sealed class Rotator : Component, IUpdate
{
    /// <summary>The speed of the rotation, in degrees per second.</summary>
    [Content] private float _rotationSpeed = 20;

    public void Update() => Transform.Spin(_rotationSpeed * Time.Delta);
}

/// <summary>Spins its object about its own up axis, like <see cref="Rotator"/>, but with the speed given as seconds per turn.</summary>
public sealed class TimedRotator : Component, IUpdate
{
    public enum Direction { Clockwise = 1, Counterclockwise = -1 }

    [Content] private Direction _direction = Direction.Clockwise;
    [Content] private float _timeToRotateCircle = 3;

    public void Update() => Transform.Spin((int)_direction * 360 / _timeToRotateCircle * Time.Delta);
}

file static class Spinning
{
    /// <summary>Turns an object about its up axis. The rotation is normalised, or rounding errors would add up over the frames.</summary>
    public static void Spin(this Transform transform, float degrees) =>
        transform.LocalRotation = Quaternion.Normalize(transform.LocalRotation * Rotations.Yaw(degrees));
}
