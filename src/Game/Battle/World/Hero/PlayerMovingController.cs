using System.Numerics;
using Embermoor.Engine;

namespace Embermoor.Battle.World.Hero;

/// <summary>Moves the hero in the direction that the player chooses, without acceleration or braking.</summary>
public sealed class PlayerMovingController : Component
{
    private const float Rounding = 0.0001f;

    [Content(Required = true)] private Body _rigidbody = null!;
    [Content(Required = true)] private SceneObject _movingCollider = null!;
    [Content] private PointerController? _pointerController = null;
    [Content] private float _speedMultiplier = 1;

    /// <summary>Turning speed of the walking hero, as a multiple of the remaining angle per second.</summary>
    [Content] private float _speedRotation = 12;

    /// <summary>Turning speed in degrees a second, for the last turn after a stop.</summary>
    [Content] private float _speedRotationToStop = 720;

    /// <summary>How far the stick must be pushed, from 0 to 1, to make a standing hero walk. Below that he only turns.</summary>
    [Content] private float _rigidity = 0.2f;

    private bool _useRigidity = true;
    private Quaternion _targetRotation = Quaternion.Identity;
    private Tween? _tweenRotation;

    [Content(ByCodeOnly = true)]
    public float Speed { get; set; }

    /// <summary>The collider that obstacles stop. Its layer decides which ones the hero can't cross.</summary>
    public SceneObject MovingCollider => _movingCollider;

    public void SetPosition(Vector3 position) => Transform.SetPositionAndRotation(position, Quaternion.Identity);
    public Vector3 GetPosition() => Transform.Position;

    /// <param name="turns">False while something else decides where the hero looks.</param>
    public void MovePlayer(Vector3 direction, bool turns = true)
    {
        _pointerController?.SetActive(true);
        _pointerController?.Move(direction);
        _tweenRotation?.Stop();
        if (turns)
            Rotate(direction);

        if (_useRigidity && MathF.Max(MathF.Abs(direction.X), MathF.Abs(direction.Z)) < _rigidity)
            return;

        _useRigidity = false;
        _rigidbody.MoveTo(_rigidbody.Position + Rotations.SafeNormalize(direction) * (Speed * _speedMultiplier / Clock.Rate));
    }

    public void Rotate(Vector3 direction)
    {
        if (MathF.Abs(direction.X) < Rounding && MathF.Abs(direction.Z) < Rounding)
            return;

        _targetRotation = Rotations.LookAlong(direction, Transform.Rotation);
        Transform.Rotation = Rotations.Lerp(Transform.Rotation, _targetRotation, _speedRotation / Clock.Rate);
    }

    public void StopPlayer()
    {
        _tweenRotation?.Stop();
        _useRigidity = true;
        _pointerController?.SetActive(false);
        ResetForces();
    }

    /// <summary>Stops the hero, but lets him finish the turn that his last steps began.</summary>
    public void StopPlayerWithRotation()
    {
        StopPlayer();
        var target = Rotations.ToAngles(_targetRotation).Y;
        var way = MathF.Abs(Rotations.DeltaAngle(_rigidbody.Yaw, target));
        _tweenRotation = Transform.RotateTo(new Vector3(0, target, 0), way / _speedRotationToStop);
    }

    public void DisableMovement()
    {
        StopPlayer();
        _rigidbody.Kinematic = true;
    }

    public void EnableMovement() => _rigidbody.Kinematic = false;
    public void ResetForces() => (_rigidbody.Velocity, _rigidbody.AngularVelocity) = (Vector3.Zero, 0);
}
