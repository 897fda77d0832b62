using Embermoor.Battle.Effects.Zones;
using Embermoor.Battle.Logic.Characters;
using Embermoor.Core;
using Embermoor.Engine;

namespace Embermoor.Battle.Actors.Enemies.Minds.Attacks;

/// <summary>The enemy spawns a sequence of zones or strikes at the hero's position.</summary>
public sealed class SpawnEffectAttack : AttackEnemyBehavior
{
    public bool PlaySoundOnStart { get; set; }
    [Content(Required = true)] public EnvironmentEffectsSequence Sequence { get; set; } = null!;

    public override bool IsUseNavigation => true;

    public override void OnStart(Action callback, EnemyController enemyController, IProjectileDamageApplier damageApplier)
    {
        base.OnStart(callback, enemyController, damageApplier);
        enemyController.AttackController.RunEnvironmentEffectSequence(Sequence, callback, PlaySoundOnStart);
        enemyController.FxController?.PlayAttack();
    }

    public override void OnUpdate(Action callback, EnemyController enemyController) { }

    public override IEnumerable<string> GetPoolItems() =>
        Sequence.Settings.SelectMany(settings => settings.EnvironmentEffect.EnvironmentEffectSettings)
            .Select(settings => settings.SpawnEffect);
}

/// <summary>The enemy holds a damaging effect, such as flames or a blade, at one of its emitters.</summary>
public sealed class CollisionAttack : AttackEnemyBehavior
{
    /// <summary>Seconds from the start of the behaviour until the effect begins.</summary>
    public float StartDelay { get; set; }

    /// <summary>Seconds for which the effect hurts. The behaviour lasts for this time and <see cref="FinishDelay"/> together.</summary>
    public float Duration { get; set; }
    public float FinishDelay { get; set; } = 1;

    /// <summary>The effect's asset id.</summary>
    public string Effect { get; set; } = "";
    public string EmitterId { get; set; } = "";
    public override bool IsClose => true;

    public override void OnStart(Action callback, EnemyController enemyController, IProjectileDamageApplier damageApplier)
    {
        base.OnStart(callback, enemyController, damageApplier);
        enemyController.PlayAttackSound();
        SpawnAsync(enemyController, damageApplier).Forget(enemyController);
    }

    public override void OnUpdate(Action callback, EnemyController enemyController)
    {
        if (enemyController.Data!.HasLasted(Duration + FinishDelay))
            callback();
    }

    public override void OnFinish(EnemyController enemyController)
    {
        base.OnFinish(enemyController);
        var data = enemyController.Data!;

        // The effect may have ended by itself and belong to another enemy already.
        if (data.Hazard?.GetInParents<EnemyController>() == enemyController)
            data.Hazard.Stop();
        data.Hazard = null;
    }

    public override IEnumerable<string> GetPoolItems() => [Effect];

    private async Task SpawnAsync(EnemyController enemyController, IProjectileDamageApplier damageApplier)
    {
        var data = enemyController.Data!;
        var emitter = enemyController.AttackController.GetEmitterById(EmitterId);
        var hazard = await EnvironmentEffectMetaController.Instance.SpawnEnvironmentEffect(
            Effect, damageApplier, emitter.Position, emitter.Object, Tags.Player, StartDelay, Duration);

        // The attack may have ended, or the enemy died, while the effect was loaded.
        if (data.IsPlaying && enemyController.Data == data)
            data.Hazard = hazard;
        else
            hazard?.Stop();
    }
}
