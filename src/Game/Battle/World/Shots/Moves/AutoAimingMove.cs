using System.Numerics;
using Embermoor.Engine;

namespace Embermoor.Battle.World.Shots.Moves;

/// <summary>Turns toward its target until it is near, then never again.</summary>
public sealed class AutoAimingMove(Transform transform) : StraightMove(transform)
{
    private Transform? _target;
    private bool _isAiming;
    private int _steps;

    public override void OnMoveStarted(Projectile settings, Transform? target)
    {
        base.OnMoveStarted(settings, target);
        (_target, _isAiming, _steps) = (target, true, 0);
    }

    public override Vector3 MovePosition(Vector3 targetPosition, float speed)
    {
        var time = ++_steps / (float)Clock.Rate;
        var pause = Settings.AutoAimingMovingDelay;
        return time > pause.X && time <= pause.Y ? Transform.Position : base.MovePosition(targetPosition, speed);
    }

    public override Quaternion MoveRotation(Vector3 point, ProjectileRotation rotationType)
    {
        if (!_isAiming || _target == null || !_target.Object.Exists())
            return Transform.Rotation;

        var way = (_target.Position - Transform.Position) with { Y = 0 };
        _isAiming = way.Length() > Settings.AutoAimingDistanceToStop;
        return _isAiming
            ? Quaternion.Lerp(Transform.Rotation, Facing(way), Math.Min(1, Settings.AutoAimingRotationSpeed / Clock.Rate))
            : Transform.Rotation;
    }
}
