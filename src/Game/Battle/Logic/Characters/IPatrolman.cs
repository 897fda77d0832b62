using Embermoor.Battle.Logic.Characteristics;
using Embermoor.Battle.Logic.Projectiles;

namespace Embermoor.Battle.Logic.Characters;

/// <summary>A hired mercenary on the field. What he kills pays nobody.</summary>
public interface IPatrolman : ICharacter
{
    IProjectile GetProjectile(WeaponInfo info);
    void ChangeDamage(int damage);
}
