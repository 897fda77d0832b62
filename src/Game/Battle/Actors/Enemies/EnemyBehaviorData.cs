using System.Numerics;
using Embermoor.Battle.Actors.Behaviors;
using Embermoor.Battle.Effects.Zones;
using Embermoor.Battle.World.Hero;
using Embermoor.Engine;
using Embermoor.Resources.Tables;

namespace Embermoor.Battle.Actors.Enemies;

/// <summary>What one enemy has in mind.</summary>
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

    /// <summary>So near to the hero their bodies meet, and it walks no further.</summary>
    public float Reach { get; init; }

    /// <summary>Where this life began.</summary>
    public Vector3 Home { get; } = transform.Position;

    public bool TargetLocked { get; set; }
    public Vector3 MoveDirection { get; set; }
    public bool IsStartDelayFinish { get; set; }
    public bool IsFinishDelayStart { get; set; }
    public Leap Leap { get; } = new(transform);

    /// <summary>Degrees a second, for one that turns like a top.</summary>
    public float Spin { get; set; }

    /// <summary>What it holds out to hurt others.</summary>
    public EnvironmentEffectController? Hazard { get; set; }

    /// <summary>Several ways to circle the hero, for <see cref="Minds.Attacks.ComplexMoveToPlayerShooting"/>.</summary>
    public CirclingState Circling { get; } = new();

    /// <summary>Reading gives the speed with all modifiers, whose shares add up.</summary>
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

    /// <summary>Before each behaviour. A jump that is under way ends where it would have landed.</summary>
    public override void Reset()
    {
        (IsStartDelayFinish, IsFinishDelayStart) = (false, false);
        MoveDirection = Vector3.Zero;
        base.Reset();
        Leap.Land();
    }

    public Vector3 WayToTarget => TargetTransform.Position - Transform.Position;

    public bool IsAtTarget => (WayToTarget with { Y = 0 }).LengthSquared() < Reach * Reach;

    /// <summary>Moves out of the hero, into whom a pounce or a push may have brought it. Nothing here stops him.</summary>
    public void MakeRoom()
    {
        var away = -WayToTarget with { Y = 0 };
        var distance = away.Length();
        if (IsPlaying && distance < Reach)
            Rigidbody.Push((distance > 0.01f ? away / distance : -Transform.Forward) * ((Reach - distance) * 0.15f));
    }

    /// <summary>One step of a walk.</summary>
    public void MoveTowards(Vector3 goal, float speed)
    {
        MoveDirection = Rotations.SafeNormalize((goal - Transform.Position) with { Y = 0 });
        MoveAlong(speed);
    }

    /// <summary>One step to <see cref="TargetPosition"/>. True once it is there, or when something doesn't let it come nearer.</summary>
    /// <param name="speed">0 stands for its own.</param>
    public bool WalkToTarget(float speed, float rotationSpeed, float reach)
    {
        MoveTowards(TargetPosition, speed > 0 ? speed : MoveSpeed);
        Face(MoveDirection, rotationSpeed);
        NavigationData.UpdateNavigationInfo();
        return NavigationData.IsHeldUp || ((TargetPosition - Transform.Position) with { Y = 0 }).LengthSquared() < reach * reach;
    }

    public void MoveAlong(float speed)
    {
        ResetVelocity();
        Rigidbody.MoveTo(Transform.Position + MoveDirection * (speed * Step));
    }

    /// <summary>Whether it looks at <see cref="TargetPosition"/>, give or take some degrees.</summary>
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
