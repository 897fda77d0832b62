using Embermoor.Battle.Logic.Characteristics;
using Embermoor.Battle.Logic.Projectiles;

namespace Embermoor.Battle.Logic.Characters;

/// <summary>A hired mercenary on the field. The enemies that he kills give no rewards.</summary>
public interface IPatrolman : ICharacter
{
    IProjectile GetProjectile(WeaponInfo info);
    void ChangeDamage(int damage);
}
