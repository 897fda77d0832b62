using Embermoor.Battle.Actors.Behaviors;
using Embermoor.Battle.Effects.Zones;
using Embermoor.Battle.Logic.Characters;
using Embermoor.Battle.World.Shots;
using Embermoor.Engine;

namespace Embermoor.Battle.Actors.Pets.Minds;

public abstract class AttackPetBehavior : PetBehavior
{
    protected AttackPetBehavior()
    {
        StartAnimatorParameters = [new AnimatorParameter("on_attack")];
        FinishAnimatorParameters = [new AnimatorParameter("on_attack")];
    }

    public sealed override BehaviorUpdateType Type => BehaviorUpdateType.Late;
}

/// <summary>The pet fires a volley at its enemy. The behaviour ends early when there is none.</summary>
public sealed class AimingShooting : AttackPetBehavior
{
    [Content(Required = true)] public ShotSequence ShotSequence { get; set; } = null!;
    public float RotationSpeed { get; set; } = 5;

    public override void OnStart(Action callback, PetController actor, IProjectileDamageApplier damageApplier)
    {
        base.OnStart(callback, actor, damageApplier);
        // A first shot without a delay is fired before the first tick, so the pet has to aim here.
        actor.Data.KeepAiming(RotationSpeed);
        actor.Data.AttackController.Shot(ShotSequence, callback);
    }

    public override void OnUpdate(Action callback, PetController actor)
    {
        if (!actor.Data.KeepAiming(RotationSpeed))
            callback();
    }
}

/// <summary>The pet turns to its enemy at once, and casts a beam from one of its muzzles.</summary>
public sealed class CollisionAttack : AttackPetBehavior
{
    /// <summary>
    /// Seconds that the attack lasts, before <see cref="FinishDelay"/>. Both are multiplied by the pet's attack speed, a factor on time.
    /// </summary>
    public float Duration { get; set; }
    public float FinishDelay { get; set; } = 1;

    /// <summary>Asset id of the beam.</summary>
    public string Effect { get; set; } = "";
    public string EmitterId { get; set; } = "";

    public override void OnStart(Action callback, PetController actor, IProjectileDamageApplier damageApplier)
    {
        base.OnStart(callback, actor, damageApplier);
        var data = actor.Data;
        if (data.TargetEnemy.Exists())
        {
            data.TargetPosition = data.TargetEnemy.Transform.Position;
            data.Transform.Rotation = data.GetRotationByDirection(data.WayTo(data.TargetPosition));
        }

        CastAsync(data, damageApplier).Forget(actor);
    }

    public override void OnUpdate(Action callback, PetController actor)
    {
        if (actor.Data.HasLasted((Duration + FinishDelay) * actor.PetData.AttackSpeed))
            callback();
    }

    public override void OnFinish(PetController actor)
    {
        base.OnFinish(actor);
        actor.Data.CollisionEEController?.StopIfCastFrom(GetEmitter(actor.Data));
        actor.Data.CollisionEEController = null;
    }

    private SceneObject GetEmitter(PetBehaviorData data) => data.AttackController.GetEmitterById(EmitterId).Object;

    private async ValueTask CastAsync(PetBehaviorData data, IProjectileDamageApplier damageApplier)
    {
        var emitter = GetEmitter(data);
        var effects = EnvironmentEffectMetaController.Instance;
        data.CollisionEEController = await effects.SpawnCollisionEffectAsync(Effect, damageApplier, emitter.Transform.Position, emitter);
    }
}
