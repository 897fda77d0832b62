using System.Diagnostics.CodeAnalysis;
using Embermoor.Battle.Logic.Characteristics;
using Embermoor.Battle.Logic.Characters;
using Embermoor.Battle.Logic.Projectiles;
using Embermoor.Battle.Logic.Run;
using Embermoor.Meta.Inventory.Equipment;

namespace Embermoor.Battle.Logic.Pets;

/// <summary>A pet's numbers, which come from its item.</summary>
public sealed class PetData(EquipmentData item, float projectileDamage)
{
    public float ProjectileDamage => projectileDamage;

    /// <summary>Factor on the time between attacks.</summary>
    public float AttackSpeed => item.GetFloatParam("attack_speed_mod", 1);
    public float CriticalChance => item.GetFloatParam("crit_chance", 0);
    public float CritMultiplier => item.GetFloatParam("crit_multiplier", 1);
    public string EquipmentId => item.ID;
}

/// <summary>The data and rules of a pet that fights beside the hero. Its scene object is a <c>PetController</c>.</summary>
public sealed class Pet : Character
{
    private const float PetHealth = 100;

    private PetProjectileDamageCharacteristic _damage;

    public Pet(PetData data, IBattleRun run) : base(run)
    {
        BaseHealthCharacteristic = new BaseHealthCharacteristic(PetHealth, run.Random);
        UpdatePetData(data);
    }

    public PetData Data { get; private set; }
    public override BaseHealthCharacteristic BaseHealthCharacteristic { get; }
    public override BaseProjectileDamageCharacteristic BaseProjectileCharacteristic => _damage;

    public IProjectile GetProjectile(WeaponInfo info) =>
        Run.ProjectilesSystem.GetProjectile(null, this, info, _damage, BaseHealthCharacteristic, ProjectileType.Main);

    [MemberNotNull(nameof(Data), nameof(_damage))]
    public void UpdatePetData(PetData data)
    {
        Data = data;
        _damage = new PetProjectileDamageCharacteristic(data.ProjectileDamage, data.CriticalChance, data.CritMultiplier, Run.Random);
    }
}
