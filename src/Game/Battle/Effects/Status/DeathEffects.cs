using System.Numerics;
using Embermoor.Battle.Actors.Enemies;
using Embermoor.Battle.Logic.ActiveEffects;
using Embermoor.Battle.Logic.Characteristics;
using Embermoor.Engine;
using Embermoor.Resources.Pools;

namespace Embermoor.Battle.Effects.Status;

/// <summary>A status effect that acts when its fighter dies.</summary>
public abstract class DeathEffect<T> : DamageEffect<T> where T : ActiveEffect
{
    protected sealed override void Begin(SpawnPoint spawnPoint) => CharacterController.Died += OnDied;
    protected override void End() => CharacterController.Died -= OnDied;

    protected abstract void OnDied();
}

/// <summary>When the enemy dies, it explodes and hurts the enemies around it.</summary>
public sealed class DeathBombEffect : DeathEffect<DeathBomb>
{
    private const float Radius = 5;
    private const int MostBodies = 10;

    public override ActiveEffectKind Kind => ActiveEffectKind.DeathBomb;

    protected override void OnDied()
    {
        var place = CharacterController.Transform.Position;
        DamageEffectMetaController.Instance.PlayAsync("DeathBomb", place).Forget(CharacterController);
        foreach (var enemy in ScanEnemies.FindAround(place, Radius, CharacterController as EnemyController, MostBodies))
            Model.Invoke(enemy.Model);
    }
}

/// <summary>When the enemy dies, a wave of cold spreads from it and freezes the enemies that it reaches.</summary>
public sealed class ChillBlastEffect : DeathEffect<ChillBlast>
{
    private const float StartRadius = 2, EndRadius = 3.5f, Seconds = 0.5f;

    public override ActiveEffectKind Kind => ActiveEffectKind.ChillBlast;

    protected override void OnDied()
    {
        var place = CharacterController.Transform.Position;
        DamageEffectMetaController.Instance.PlayAsync("ChillBlast", place).Forget(CharacterController);
        var zone = ScanEnemies.Create(place, 1);
        zone.Transform.LocalScale = new Vector3(StartRadius);
        zone.EnteredZone += Freeze;
        zone.Transform.ScaleTo(EndRadius, Seconds).OnEnd(zone.Object.Destroy);
    }

    private static void Freeze(EnemyController enemy)
    {
        if (enemy is { IsAlive: true, Data.Target: var hero })
            hero.EffectApplier.ApplyEffect(enemy.Model, new EffectParams("", ChillBlast.BurstEffect));
    }
}
