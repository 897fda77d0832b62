using System.Numerics;
using Embermoor.Battle.Actors.Behaviors;
using Embermoor.Battle.Actors.Enemies;
using Embermoor.Battle.World;
using Embermoor.Battle.World.Shots.Attacks;
using Embermoor.Engine;

namespace Embermoor.Battle.Actors.Allies;

/// <summary>The part of their behaviour state that pets and patrolmen have in common.</summary>
public abstract class AllyBehaviorData(Component ally) : BehaviorData(ally.Transform, ally.Get<Body>()!), IAttacker
{
    public AllyAttackController AttackController { get; } = ally.Get<AllyAttackController>()!;

    /// <summary>The enemy to attack, or null. The ally's controller updates it before each tick.</summary>
    public EnemyController? TargetEnemy { get; set; }

    CharacterController? IAttacker.Target => TargetEnemy;

    /// <summary>The horizontal vector from the ally to a position.</summary>
    public Vector3 WayTo(Vector3 position) => (position - Transform.Position) with { Y = 0 };

    /// <summary>Moves the ally along a direction for one physics step, at a speed in units a second, and turns it that way.</summary>
    public void WalkAlong(Vector3 way, float speed, float rotationSpeed)
    {
        var direction = Rotations.SafeNormalize(way);
        Rigidbody.MoveTo(Transform.Position + direction * (speed * Step));
        Face(direction, rotationSpeed);
    }

    /// <summary>Keeps facing the target enemy for one tick of an attack. Without an enemy, stops the shots and returns false.</summary>
    public bool KeepAiming(float rotationSpeed)
    {
        if (!TargetEnemy.Exists())
        {
            AttackController.Stop();
            return false;
        }

        TargetPosition = TargetEnemy.Transform.Position;
        Face(WayTo(TargetPosition), rotationSpeed);
        return true;
    }
}
