using Embermoor.Engine;

namespace Embermoor.Battle.World.Hero.Weapons;

/// <summary>The weapon in the hero's hands. A thrown one is not there until he draws the next.</summary>
public sealed class WeaponViewController : Component
{
    private IReadOnlyList<SceneObject> _currentWeapons = [];
    private WeaponController? _currentWeaponController;

    public void Initialize(IReadOnlyList<SceneObject> weapons)
    {
        _currentWeapons = weapons;
        _currentWeaponController = weapons.Count > 0 ? weapons[0].GetBelow<WeaponController>(inactiveToo: true) : null;
    }

    public void ShowWeapon() => SetActive(true);
    public void HideWeapon() => SetActive(false);
    public void Shoot() => _currentWeaponController?.Shoot();

    private void SetActive(bool state)
    {
        foreach (var weapon in _currentWeapons)
            weapon.Active = state;
    }
}
