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

    /// <summary>Starts a push and replaces the current one. A push that would end within one physics step is ignored.</summary>
    public void Play(Vector3 direction, float distance) =>
        (_direction, _left) = (direction, distance / Speed > EnemyBehaviorData.Step ? distance : 0);

    public void Clear() => _left = 0;

    /// <summary>Moves the pushed enemy on. Called in each physics step.</summary>
    public void Tick()
    {
        if (_left <= 0 || _data == null)
            return;

        // An enemy's body is kinematic until its first move and during a jump. A kinematic body would ignore the push.
        if (_data.Leap.IsOver)
            _data.Rigidbody.Kinematic = false;
        _data.Rigidbody.Push(_direction * MathF.Min(_left, Speed * EnemyBehaviorData.Step));
        _left -= Speed * EnemyBehaviorData.Step;
    }
}
