using Embermoor.Battle.Actors.Allies;
using Embermoor.Battle.Logic.Characteristics;
using Embermoor.Battle.Logic.Characters;
using Embermoor.Battle.Logic.Projectiles;
using Embermoor.Battle.World;

namespace Embermoor.Battle.Actors.Patrolmen;

/// <summary>Fires a patrolman's shots, with the damage of his level.</summary>
public sealed class PatrolmanAttackController : AllyAttackController
{
    private IPatrolman _model = null!;

    public void Initialize(PatrolmanController patrolman)
    {
        Init(patrolman, patrolman.Data);
        _model = patrolman.Character;
    }

    protected override IProjectile GetProjectile(WeaponInfo weapon) => _model.GetProjectile(weapon);

    protected override void PlayShotSound()
    {
        if (CharacterAudioController.IsHeard(Transform.Position))
            base.PlayShotSound();
    }
}
