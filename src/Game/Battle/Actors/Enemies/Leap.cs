using System.Numerics;
using Embermoor.Engine;

namespace Embermoor.Battle.Actors.Enemies;

/// <summary>Moves an enemy along the arc of a jump.</summary>
public sealed class Leap(Transform transform)
{
    private Vector3 _start, _end;
    private float _height, _time, _passed, _heading, _turningSpeed;

    public bool IsOver => _passed >= _time;

    /// <summary>How much of the jump is done, from 0 to 1.</summary>
    public float Progress => IsOver ? 1 : _passed / _time;

    public void Begin(Vector3 end, float height, float time) =>
        (_start, _end, _height, _time, _passed, _turningSpeed) = (transform.Position, end, height, time, 0, 0);

    /// <summary>
    /// Makes the enemy turn toward its landing point in flight, at least at this speed in degrees a second, and in time for the landing.
    /// </summary>
    public void TurnAhead(float speed)
    {
        var way = (_end - _start) with { Y = 0 };
        _heading = Rotations.ToAngles(Rotations.LookAlong(way, transform.Rotation)).Y;
        _turningSpeed = MathF.Max(speed, Rotations.AngleBetween(transform.Forward, way) / _time);
    }

    /// <summary>Moves the enemy along its arc for one physics step.</summary>
    public void Move()
    {
        _passed += EnemyBehaviorData.Step;
        var progress = Progress;
        transform.Position = Vector3.Lerp(_start, _end, progress) + Vector3.UnitY * (_height * 4 * progress * (1 - progress));
        if (_turningSpeed > 0)
        {
            transform.Rotation = Rotations.Yaw(
                Rotations.MoveTowardsAngle(Rotations.ToAngles(transform.Rotation).Y, _heading, _turningSpeed * EnemyBehaviorData.Step));
        }
    }

    /// <summary>Ends a running jump at its landing point.</summary>
    public void Land() => End(_end);

    /// <summary>Ends a running jump on the ground below the enemy.</summary>
    public void Fall() => End(transform.Position with { Y = 0 });

    private void End(Vector3 place)
    {
        if (IsOver)
            return;

        _passed = _time;
        transform.Position = place;
    }
}
