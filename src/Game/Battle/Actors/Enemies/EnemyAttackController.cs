using Embermoor.Battle.Effects.Zones;
using Embermoor.Battle.Logic.Enemies;
using Embermoor.Battle.World.Shots;
using Embermoor.Battle.World.Shots.Attacks;
using Embermoor.Engine;

namespace Embermoor.Battle.Actors.Enemies;

/// <summary>
/// An enemy's ranged attacks: aiming lines, shots and environment effects. Each part is a component that only some enemies have.
/// </summary>
public sealed class EnemyAttackController : Component
{
    private EnemyAimingController? _aimingController;
    private EnemyShootingController? _shootingController;
    private EnemyAttackEnvironmentEffectController? _environmentEffectController;

    public event Action? OnProjectileReturned
    {
        add => _shootingController?.OnProjectileReturned += value;
        remove => _shootingController?.OnProjectileReturned -= value;
    }

    public void Initialize(IEnemy model, EnemyController enemyController)
    {
        _shootingController?.Init(enemyController, enemyController, model);
        _aimingController?.Init(enemyController);
        _environmentEffectController?.Init(enemyController, model);
        Stop();
    }

    public void Stop()
    {
        StopAiming(0);
        StopShooting();
        StopEnvironmentEffects();
    }

    /// <param name="delay">Seconds for which the lines still show.</param>
    public void StopAiming(float delay) => _aimingController?.Stop(delay);
    public void StopShooting() => _shootingController?.Stop();
    public void StopEnvironmentEffects() => _environmentEffectController?.Stop();

    /// <param name="callback">Called after the last shot.</param>
    public void Shot(ShotSequence shotSequence, Action? callback) => Need(_shootingController).Shot(shotSequence, callback);
    public ProjectileEmitter GetEmitterById(string id) => Need(_shootingController).GetEmitterById(id);
    public void Aim(AimingSequence aimingLineSequence, bool updateTargetPosition) => Need(_aimingController)
        .Aim(aimingLineSequence, updateTargetPosition);
    public void AimUpdate(AimingSequence aimingLineSequence) => Need(_aimingController).AimUpdate(aimingLineSequence);

    /// <summary>Stops the enemy's shots and spawns zones or strikes at the hero's position instead.</summary>
    public void RunEnvironmentEffectSequence(EnvironmentEffectsSequence sequence, Action? callback, bool playSoundOnStart)
    {
        StopShooting();
        Need(_environmentEffectController).RunSequence(sequence, callback, playSoundOnStart);
    }

    protected override void OnCreated() =>
        (_aimingController, _shootingController, _environmentEffectController) =
            (Get<EnemyAimingController>(), Get<EnemyShootingController>(), Get<EnemyAttackEnvironmentEffectController>());

    private T Need<T>(T? part) where T : Component =>
        part ?? throw new InvalidOperationException($"{this} needs an {typeof(T).Name} beside it");
}
