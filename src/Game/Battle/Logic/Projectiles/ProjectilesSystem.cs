using Embermoor.Battle.Logic.ActiveEffects;
using Embermoor.Battle.Logic.Characteristics;
using Embermoor.Battle.Logic.Characters;
using Embermoor.Battle.Logic.Run;

namespace Embermoor.Battle.Logic.Projectiles;

/// <summary>
/// Creates and reuses the data of flying shots: their damage and rules. Their scene objects come from the <c>ProjectileManager</c>.
/// </summary>
public sealed class ProjectilesSystem(CheatManager cheats)
{
    private static readonly WeaponInfo PlainWeapon = new();

    private readonly Stack<Projectile> _projectiles = new();
    private readonly Stack<SimpleProjectile> _simpleProjectiles = new();

    public Projectile GetProjectile(IEffectApplier? effectApplier, ICharacter character, WeaponInfo? weaponInfo,
        BaseProjectileDamageCharacteristic damageCharacteristic, BaseHealthCharacteristic ownerHealthCharacteristic, ProjectileType type)
    {
        var projectile = _projectiles.TryPop(out var idle) ? idle : new Projectile(TakeBack, cheats);
        projectile.Init(effectApplier, character, weaponInfo, damageCharacteristic, ownerHealthCharacteristic, type);
        return projectile;
    }

    public SimpleProjectile GetSimpleProjectile(IProjectileDamageApplier character)
    {
        var projectile = _simpleProjectiles.TryPop(out var idle) ? idle : new SimpleProjectile(TakeBack);
        projectile.Init(character, PlainWeapon);
        return projectile;
    }

    private void TakeBack(SimpleProjectile projectile)
    {
        projectile.Reset();
        if (projectile is Projectile armed)
            _projectiles.Push(armed);
        else
            _simpleProjectiles.Push(projectile);
    }
}
