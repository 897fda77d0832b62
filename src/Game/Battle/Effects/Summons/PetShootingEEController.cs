using System.Numerics;
using Embermoor.Battle.Actors.Enemies;
using Embermoor.Battle.Effects.Zones;
using Embermoor.Battle.Logic.Characters;
using Embermoor.Battle.World;
using Embermoor.Battle.World.Shots;
using Embermoor.Engine;

namespace Embermoor.Battle.Effects.Summons;

/// <summary>A summoned ally that shoots, with the hero's damage. After each projectile it aims anew.</summary>
public sealed class PetShootingEEController : SummonedPetEEController
{
    [Content(Required = true)] private EEShooting _eeShooting = null!;
    [Content(Required = true)] private ShotSequence _shotSequence = null!;

    private readonly Action _aim;

    public PetShootingEEController() => _aim = () => Aim();

    protected override Vector3 EmitPosition => _eeShooting.EmitPosition;

    public override void Init(
        CharacterController target, IProjectileDamageApplier damageApplier, float duration, float attackRange, Action? callback)
    {
        base.Init(target, damageApplier, duration, attackRange, callback);
        _eeShooting.Init(ShotTargets.Enemies, _shotSequence, EnvironmentEffectMetaController.Instance.Player, target: null);
    }

    protected override EnemyController? Aim()
    {
        if (base.Aim() is not { } enemy)
            return null;

        _eeShooting.TargetPosition = enemy.Transform.Position;
        _eeShooting.SetTarget(enemy);
        return enemy;
    }

    protected override void Attack() => _eeShooting.RunShotSequence(DoBehavior, _aim);

    protected override void ResetValue()
    {
        base.ResetValue();
        _eeShooting.Stop();
    }
}
