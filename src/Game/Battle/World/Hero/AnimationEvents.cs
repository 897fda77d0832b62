using Embermoor.Battle.World.Hero.Weapons;
using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.Battle.World.Hero;

/// <summary>Handles the events in the hero's animation clips.</summary>
public sealed class AnimationEvents : Component, IClipEvents
{
    [Content] private PlayerAnimationController? _playerAnimationController = null;
    [Content] private PlayerShootingController? _playerShootingController = null;
    [Content] private PlayerAudioController? _playerAudioController = null;
    [Content] private WeaponViewController? _weaponView = null;

    public void OnClipEvent(string name, string text)
    {
        switch (name)
        {
            case "Attack":
                Attack();
                break;
            case "Fall":
                Fall();
                break;
            case "DeathComplete":
                DeathComplete();
                break;
            case "ShowWeapon":
                ShowWeapon();
                break;
            case "HideWeapon":
                HideWeapon();
                break;
        }
    }

    public void Attack()
    {
        if (_playerAnimationController is { SuperFast: false })
            _playerShootingController?.Shoot();
    }

    public void SuperFastAttack()
    {
        if (_playerAnimationController is { SuperFast: true })
            _playerShootingController?.Shoot();
    }

    public void Fall() => _playerAudioController?.PlayFallSound();
    public void DeathComplete() => GameCore.Instance.EventManager.PushEvent<BattleCompletedEvent>();
    public void ShowWeapon() => _weaponView?.ShowWeapon();
    public void HideWeapon() => _weaponView?.HideWeapon();
}
