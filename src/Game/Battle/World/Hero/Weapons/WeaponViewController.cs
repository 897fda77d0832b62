using Embermoor.Engine;

namespace Embermoor.Battle.World.Hero.Weapons;

/// <summary>Shows the weapons in the hero's hands, and hides a thrown one until he has the next.</summary>
public sealed class WeaponViewController : Component
{
    private IReadOnlyList<SceneObject> _currentWeapons = [];
    private int _shots;

    public void Initialize(IReadOnlyList<SceneObject> weapons) => _currentWeapons = weapons;

    public void ShowWeapon() => SetActive(true);
    public void HideWeapon() => SetActive(false);

    /// <summary>Plays the muzzle effect. If the hero holds two weapons, they take turns.</summary>
    public void Shoot()
    {
        if (_currentWeapons.Count > 0)
            _currentWeapons[_shots++ % _currentWeapons.Count].Get<WeaponController>()?.Shoot();
    }

    private void SetActive(bool state)
    {
        foreach (var weapon in _currentWeapons)
            weapon.Active = state;
    }
}
