using System.Numerics;
using Embermoor.Battle.Actors.Behaviors;
using Embermoor.Battle.Effects.Zones;
using Embermoor.Battle.World.Hero;
using Embermoor.Engine;
using Embermoor.Resources.Tables;

namespace Embermoor.Battle.Actors.Enemies;

/// <summary>
/// The state of one enemy's behaviours: target, movement and timers. The behaviours themselves are assets that enemies share.
/// </summary>
public sealed class EnemyBehaviorData(
    AssetItem assetItem, Transform transform, Body rigidbody, Collider collider, PlayerController target, float speed)
    : BehaviorData(transform, rigidbody)
{
    private readonly List<float> _speedModifiers = [];
    private float _moveSpeed = speed;

    public AssetItem AssetItem => assetItem;
    public Collider Collider => collider;
    public PlayerController Target { get; } = target;
    public Transform TargetTransform { get; } = target.Transform;
    public Queue<EnemyBounce> EnemyBounce { get; } = [];
    public EnemyBehaviorNavigationData NavigationData => field ??= new EnemyBehaviorNavigationData(this);

    /// <summary>Distance to the hero at which the two bodies touch. The enemy comes no closer.</summary>
    public float Reach { get; init; }

    /// <summary>The position where the enemy spawned.</summary>
    public Vector3 Home { get; } = transform.Position;

    public bool TargetLocked { get; set; }
    public Vector3 MoveDirection { get; set; }
    public bool IsStartDelayFinish { get; set; }
    public bool IsFinishDelayStart { get; set; }
    public Leap Leap { get; } = new(transform);

    /// <summary>Degrees a second by which the enemy spins during <see cref="Minds.Attacks.RotationMoveToPlayerShooting"/>.</summary>
    public float Spin { get; set; }

    /// <summary>The effect that a running <see cref="Minds.Attacks.CollisionAttack"/> has spawned, such as flames or a blade.</summary>
    public EnvironmentEffectController? Hazard { get; set; }

    /// <summary>How the enemy circles the hero during <see cref="Minds.Attacks.ComplexMoveToPlayerShooting"/>.</summary>
    public CirclingState Circling { get; } = new();

    /// <summary>
    /// The enemy's speed in units a second. The getter multiplies it by the sum of the speed modifiers, if there are any.
    /// </summary>
    public float MoveSpeed
    {
        get
        {
            if (_speedModifiers.Count == 0)
                return _moveSpeed;

            var sum = 0f;
            foreach (var modifier in _speedModifiers)
                sum += modifier;
            return _moveSpeed * sum;
        }
        set => _moveSpeed = value;
    }

    public void AddSpeedModifier(float modifier, bool canStack)
    {
        if (canStack || _speedModifiers.Count == 0)
            _speedModifiers.Add(modifier);
    }

    public void RemoveSpeedModifier(float modifier) => _speedModifiers.Remove(modifier);

    /// <summary>Prepares for the next behaviour. An enemy in mid-jump is moved to its landing point.</summary>
    public override void Reset()
    {
        (IsStartDelayFinish, IsFinishDelayStart) = (false, false);
        MoveDirection = Vector3.Zero;
        base.Reset();
        Leap.Land();
    }

    public Vector3 WayToTarget => TargetTransform.Position - Transform.Position;

    public bool IsAtTarget => (WayToTarget with { Y = 0 }).LengthSquared() < Reach * Reach;

    /// <summary>
    /// Pushes the enemy out of the hero's body, where a pounce or a knockback may have brought it. The physics doesn't separate the two.
    /// </summary>
    public void MakeRoom()
    {
        var away = -WayToTarget with { Y = 0 };
        var distance = away.Length();
        if (IsPlaying && distance < Reach)
            Rigidbody.Push((distance > 0.01f ? away / distance : -Transform.Forward) * ((Reach - distance) * 0.15f));
    }

    /// <summary>Moves the enemy toward a goal for one physics step.</summary>
    public void MoveTowards(Vector3 goal, float speed)
    {
        MoveDirection = Rotations.SafeNormalize((goal - Transform.Position) with { Y = 0 });
        MoveAlong(speed);
    }

    /// <summary>
    /// Walks toward <see cref="BehaviorData.TargetPosition"/> for one physics step. Returns true on arrival, when something blocks the way,
    /// or when the walk takes twice as long as it should: a boss that goes round things would circle one at its target for ever.
    /// </summary>
    /// <param name="speed">Units a second; 0 means the enemy's own speed.</param>
    public bool WalkToTarget(float speed, float rotationSpeed, float reach)
    {
        speed = speed > 0 ? speed : MoveSpeed;
        MoveTowards(TargetPosition, speed);
        Face(MoveDirection, rotationSpeed);
        NavigationData.UpdateNavigationInfo();
        return NavigationData.IsHeldUp || HasLasted(2 * NavigationData.StartDistance / speed)
            || ((TargetPosition - Transform.Position) with { Y = 0 }).LengthSquared() < reach * reach;
    }

    public void MoveAlong(float speed)
    {
        ResetVelocity();
        Rigidbody.MoveTo(Transform.Position + MoveDirection * (speed * Step));
    }

    /// <summary>Whether the enemy faces <see cref="BehaviorData.TargetPosition"/>, with a tolerance in degrees.</summary>
    public bool IsFacingTarget(float degrees = 2.5f) =>
        Rotations.AngleBetween(Transform.Forward, (TargetPosition - Transform.Position) with { Y = 0 }) < degrees;
}

/// <summary>Which way an enemy goes around the hero, and until when.</summary>
public sealed class CirclingState
{
    public bool IsLeft { get; set; }
    public Vector2 Offset { get; set; }
    public float UntilTurn { get; set; }
    public float UntilOffset { get; set; }
}
