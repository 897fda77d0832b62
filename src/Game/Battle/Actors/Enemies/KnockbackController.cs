using System.Numerics;

namespace Embermoor.Battle.Actors.Enemies;

/// <summary>Pushes an enemy a short way. Walls stop it as they stop its steps.</summary>
public sealed class KnockbackController
{
    private const float Speed = 10;

    private EnemyBehaviorData? _data;
    private Vector3 _direction;
    private float _left;

    public void Inject(EnemyBehaviorData data)
    {
        _data = data;
        Clear();
    }

    /// <summary>In place of a push that is under way. One that is over within a step isn't begun.</summary>
    public void Play(Vector3 direction, float distance) =>
        (_direction, _left) = (direction, distance / Speed > EnemyBehaviorData.Step ? distance : 0);

    public void Clear() => _left = 0;

    /// <summary>Each physics step.</summary>
    public void Tick()
    {
        if (_left <= 0 || _data == null)
            return;

        // Until its first move an enemy's body is kinematic, which would drop the push. In a jump it stays so.
        if (_data.Leap.IsOver)
            _data.Rigidbody.Kinematic = false;
        _data.Rigidbody.Push(_direction * MathF.Min(_left, Speed * EnemyBehaviorData.Step));
        _left -= Speed * EnemyBehaviorData.Step;
    }
}
