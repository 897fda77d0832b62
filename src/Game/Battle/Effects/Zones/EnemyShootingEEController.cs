using System.Numerics;
using Embermoor.Battle.Logic.Characters;
using Embermoor.Battle.World;
using Embermoor.Battle.World.Shots;
using Embermoor.Core;
using Embermoor.Engine;

namespace Embermoor.Battle.Effects.Zones;

/// <summary>Stands where an enemy has put it, fires one sequence of shots in that enemy's name, and goes back to its pool.</summary>
public sealed class EnemyShootingEEController : EEController
{
    [Content(Required = true)] private EEShooting _eeShooting = null!;

    [Content(Required = true)] public ShotSequence DefaultShotSequence { get; set; } = null!;

    /// <param name="shotSequence">Null for <see cref="DefaultShotSequence"/>.</param>
    public void Init(CharacterController? shooter, IProjectileDamageApplier? damageApplier, ShotSequence? shotSequence = null)
    {
        _eeShooting.Init(ShotTargets.Player, shotSequence ?? DefaultShotSequence, shooter, EnvironmentEffectMetaController.Instance.Player);
        Init(shooter, damageApplier, Tags.Player);
    }

    public override void Play()
    {
        UpdateTarget();
        _eeShooting.RunShotSequence(ReturnToPool, UpdateTarget);
    }

    /// <summary>Points the shots' angle of 0 down the screen, since this shooter doesn't follow the hero.</summary>
    public void UpdateTarget() => _eeShooting.TargetPosition = _eeShooting.EmitPosition - Vector3.UnitZ;

    protected override void ResetValue() => _eeShooting.Stop();
}
