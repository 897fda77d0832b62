using System.Numerics;
using Embermoor.Battle.Actors.Enemies;
using Embermoor.Battle.Effects.Zones;
using Embermoor.Battle.Logic.Characters;
using Embermoor.Battle.World;
using Embermoor.Core;
using Embermoor.Engine;

namespace Embermoor.Battle.Effects.Summons;

/// <summary>A summoned ally. It stays where it came, and until its time is up it turns to the nearest enemy and attacks.</summary>
public abstract class SummonedPetEEController : EEController
{
    /// <summary>The least time between two attacks, in seconds.</summary>
    public const float AttackSpeed = 1.72f;

    private const string AttackTrigger = "on_attack";

    /// <summary>Turning speed in degrees a second.</summary>
    [Content] private float _rotationSpeed = 360;
    [Content] private Animator? _animator = null;

    private Action? _callback;
    private Quaternion _turnFrom, _turnTo;
    private double _lastShootTime;
    private float _duration, _attackRange;
    private long _turnFrames, _turnedFrames;
    private bool _attacksAfterTurn;

    protected SummonedPetEEController() => DoBehavior = AimAndAttack;

    /// <summary>Starts the next attack. Derived classes call this when an attack is over.</summary>
    protected Action DoBehavior { get; }
    protected abstract Vector3 EmitPosition { get; }

    /// <param name="callback">Called once, when the ally leaves.</param>
    public virtual void Init(
        CharacterController target, IProjectileDamageApplier damageApplier, float duration, float attackRange, Action? callback)
    {
        Init(target, damageApplier, Tags.Enemy);
        (_duration, _attackRange, _callback) = (duration, attackRange, callback);
    }

    public override void Play()
    {
        Later(_duration, ReturnToPool);
        AimAndAttack();
    }

    public override void Update()
    {
        if (_turnedFrames < _turnFrames && Time.Delta > 0)
            Turn();
        base.Update();
    }

    protected abstract void Attack();

    /// <summary>Begins to turn the ally to the nearest enemy and returns that enemy, or null if there is none in range.</summary>
    protected virtual EnemyController? Aim()
    {
        var from = EmitPosition;
        if (EnemiesManager.Instance.GetClosestEnemy(from, _attackRange) is not { IsAlive: true } enemy)
            return null;

        var way = (enemy.Transform.Position - from) with { Y = 0 };
        (_turnFrom, _turnTo) = (Transform.Rotation, Rotations.LookAlong(way, Transform.Rotation));
        (_turnedFrames, _turnFrames) = (0, Math.Max(1, Clock.FramesFor(Rotations.AngleBetween(Transform.Forward, way) / _rotationSpeed)));
        return enemy;
    }

    protected override void ResetValue()
    {
        var callback = _callback;
        (_callback, _turnFrames, _attacksAfterTurn) = (null, 0, false);
        callback?.Invoke();
    }

    private void AimAndAttack()
    {
        _attacksAfterTurn = Aim() != null;
        if (!_attacksAfterTurn)
            Later(AttackSpeed, DoBehavior);
    }

    private void Turn()
    {
        Transform.Rotation = Quaternion.Slerp(_turnFrom, _turnTo, (float)++_turnedFrames / _turnFrames);
        if (_turnedFrames < _turnFrames || !_attacksAfterTurn)
            return;

        _attacksAfterTurn = false;
        var elapsed = Clock.Game.Seconds - _lastShootTime;
        if (elapsed < AttackSpeed)
        {
            Later(elapsed, DoBehavior);
            return;
        }

        _lastShootTime = Clock.Game.Seconds;
        _animator?.SetTrigger(AttackTrigger);
        Attack();
    }
}
