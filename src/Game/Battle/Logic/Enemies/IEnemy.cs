using Embermoor.Battle.Logic.Characteristics;
using Embermoor.Battle.Logic.Characters;
using Embermoor.Battle.Logic.Projectiles;
using Embermoor.Meta.Economy;

namespace Embermoor.Battle.Logic.Enemies;

/// <summary>An enemy as its view in the scene sees it.</summary>
public interface IEnemy : ICharacter
{
    event Action<Loot>? LootDropped;

    EnemyData Data { get; }
    IProjectile GetProjectile(WeaponInfo info);
}
