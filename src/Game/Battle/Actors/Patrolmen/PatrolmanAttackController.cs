using Embermoor.Battle.Actors.Allies;
using Embermoor.Battle.Logic.Characteristics;
using Embermoor.Battle.Logic.Characters;
using Embermoor.Battle.Logic.Projectiles;
using Embermoor.Engine;

namespace Embermoor.Battle.Actors.Patrolmen;

/// <summary>Fires a patrolman's shots, with the damage of his level.</summary>
public sealed class PatrolmanAttackController : AllyAttackController
{
    private const float Earshot = 3;

    private IPatrolman _model = null!;

    public void Initialize(PatrolmanController patrolman)
    {
        Init(patrolman, patrolman.Data);
        _model = patrolman.Character;
    }

    protected override IProjectile GetProjectile(WeaponInfo weapon) => _model.GetProjectile(weapon);

    /// <summary>Plays the sound only near the screen, because patrolmen also fight where the player isn't.</summary>
    protected override void PlayShotSound()
    {
        if (Camera.Main?.Sees(Transform.Position, Earshot) == true)
            base.PlayShotSound();
    }
}
