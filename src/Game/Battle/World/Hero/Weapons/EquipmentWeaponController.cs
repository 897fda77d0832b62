using Embermoor.Battle.Logic.Abilities;
using Embermoor.Battle.World.Shots;
using Embermoor.Core.Loading;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.Inventory;

namespace Embermoor.Battle.World.Hero.Weapons;

/// <summary>Puts a weapon into the hands of a figure.</summary>
public abstract class EquipmentWeaponController : Component
{
    private const int CopiesToPreload = 10;

    [Content(Required = true)] private WeaponOutfits _outfits = null!;
    [Content(Required = true)] private PlayerAnimationController _animationController = null!;
    [Content] private WeaponViewController? _weaponViewController = null;

    private readonly List<SceneObject> _inHands = [];

    protected Weapon? Weapon { get; private set; }

    /// <summary>Asset ids of the weapon's projectiles and effects, each as many times as copies should be preloaded.</summary>
    public List<string> GetPoolItems()
    {
        if (Weapon?.Projectile is not { } projectile)
            return [];

        string[] names = [projectile.Asset, projectile.DespawnEffect, projectile.EnvironmentEffect];
        return [.. Enumerable.Repeat(names, CopiesToPreload).SelectMany(name => name)];
    }

    /// <summary>Puts a weapon into the figure's hands. Does nothing if the type has no outfit.</summary>
    public void EquipWeapon(WeaponType type)
    {
        if (_outfits.Get(type) is not { } outfit)
            return;

        foreach (var weapon in _inHands)
            weapon.Destroy();

        _inHands.Clear();
        foreach (var hand in outfit.Hands)
        {
            if (Object.Find(hand) is { } point)
                _inHands.Add(outfit.Prefab.Spawn(point));
        }

        Weapon = outfit.Weapon;
        _animationController.Initialize(outfit.Machine);
        _weaponViewController?.Initialize([.. _inHands]);
        OnWeaponTaken(type);
    }

    protected virtual void OnWeaponTaken(WeaponType type) { }
}

/// <summary>Shows the weapon that the player has equipped.</summary>
public abstract class WornWeaponController : EquipmentWeaponController
{
    protected override void OnCreated() => Own(GameCore.Instance.EquipmentManager.Watch(EquipmentPlace.Weapon, UpdateEquippedWeapon));

    protected void UpdateEquippedWeapon() => EquipWeapon(GameCore.Instance.EquipmentManager.GetWeaponType());
}

/// <summary>Shows the equipped weapon on the hero in the fight. The weapon also sets his projectiles and gives him abilities.</summary>
public sealed class BattleEquipmentWeaponController : WornWeaponController
{
    [Content(Required = true)] private PlayerShootingController _shooting = null!;

    protected override void OnCreated()
    {
        base.OnCreated();
        UpdateEquippedWeapon();
    }

    protected override void OnWeaponTaken(WeaponType type)
    {
        if (Weapon == null)
            return;

        _shooting.SetWeapon(type, Weapon.Projectile);
        GameCore.Instance.BattleManager.AbilitySystem.Replace(AbilitySource.Weapon, Weapon.ActiveEffects);
    }
}

/// <summary>Shows the equipped weapon on a hero who stands in a window.</summary>
public sealed class LobbyEquipmentWeaponController : WornWeaponController
{
    protected override void OnEnabled() => UpdateEquippedWeapon();
    protected override void OnWeaponTaken(WeaponType type) => Get<Animator>()!.Set(ConstDefaults.AnimatorKeys.LobbyKey, true);
}

/// <summary>Puts the same weapon into every patrolman's hands, whatever the player wears.</summary>
public sealed class PatrolmanBattleEquipmentWeaponController : EquipmentWeaponController
{
    protected override void OnStarted() => EquipWeapon(WeaponType.Dual_Revolvers);
}
