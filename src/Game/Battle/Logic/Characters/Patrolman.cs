using Embermoor.Battle.Logic.Characteristics;
using Embermoor.Battle.Logic.Projectiles;
using Embermoor.Battle.Logic.Run;

namespace Embermoor.Battle.Logic.Characters;

/// <summary>The data and rules of a hired mercenary. He has no health, and his hits are never critical.</summary>
public sealed class Patrolman(int damage, IBattleRun run) : Character(run), IPatrolman
{
    private PetProjectileDamageCharacteristic _damage = CreateDamage(damage, run);

    public override BaseHealthCharacteristic BaseHealthCharacteristic { get; } = new(0, run.Random);
    public override BaseProjectileDamageCharacteristic BaseProjectileCharacteristic => _damage;

    public IProjectile GetProjectile(WeaponInfo info) =>
        Run.ProjectilesSystem.GetProjectile(null, this, info, _damage, BaseHealthCharacteristic, ProjectileType.Main);

    public void ChangeDamage(int damage) => _damage = CreateDamage(damage, Run);

    private static PetProjectileDamageCharacteristic CreateDamage(int damage, IBattleRun run) => new(damage, 0, 0, run.Random);
}
