using Embermoor.Battle.Actors.Allies;
using Embermoor.Battle.Logic.Characteristics;
using Embermoor.Battle.Logic.Pets;
using Embermoor.Battle.Logic.Projectiles;

namespace Embermoor.Battle.Actors.Pets;

/// <summary>Fires a pet's shots, with the damage and at the pace of its item.</summary>
public sealed class PetAttackController : AllyAttackController
{
    private Pet _model = null!;

    protected override float AttackSpeed => _model.Data.AttackSpeed;

    public void Initialize(PetController pet)
    {
        Init(pet, pet.Data);
        _model = pet.Character;
    }

    protected override IProjectile GetProjectile(WeaponInfo weapon) => _model.GetProjectile(weapon);
}
