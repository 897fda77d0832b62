using Embermoor.Battle.Logic.Characteristics;
using Embermoor.Battle.Logic.Characters;
using Embermoor.Battle.Logic.Projectiles;
using Embermoor.Meta.Economy;

namespace Embermoor.Battle.Logic.Enemies;

/// <summary>The data and rules of an enemy. Its scene object is an <c>EnemyController</c>.</summary>
public interface IEnemy : ICharacter
{
    event Action<Loot>? LootDropped;

    EnemyData Data { get; }
    IProjectile GetProjectile(WeaponInfo info);
}
