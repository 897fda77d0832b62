using System.Numerics;
using Embermoor.Engine;

namespace Embermoor.Battle.World.Hero;

/// <summary>The mark that glides out ahead of the walking hero, and shows his way while he looks at an enemy.</summary>
public sealed class PointerController : Component, ILateUpdate
{
    private const float Epsilon = 0.0001f;

    [Content] private float _maxDistance = 3;
    [Content] private float _speed = 10;
    [Content] private float _height = 0.05f;

    private Vector3 _direction;
    private float _distance;

    /// <summary>Moves the mark ahead of the hero. A direction of zero keeps the last one.</summary>
    public void Move(Vector3 direction)
    {
        if (direction.LengthSquared() > Epsilon)
            _direction = direction;

        _distance += (_direction.Length() * _maxDistance - _distance) * Math.Clamp(_speed * Time.Delta, 0, 1);
        Place();
    }

    /// <summary>The hero has turned since, and swung the mark around with him.</summary>
    public void LateUpdate() => Place();

    public void SetActive(bool state)
    {
        if (state && !Object.Active)
            _distance = 0;

        Object.Active = state;
    }

    private void Place()
    {
        var ahead = Rotations.SafeNormalize(_direction);
        var hero = Object.Parent!.Transform.Position;
        Transform.SetPositionAndRotation(
            hero + ahead * _distance + Vector3.UnitY * _height, Rotations.LookAlong(ahead, Transform.Rotation));
    }
}
