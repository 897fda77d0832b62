using Embermoor.Battle.World;
using Embermoor.Engine;
using Embermoor.Meta.Inventory;

namespace Embermoor.Battle.Actors.Enemies.Looks;

/// <summary>Effects that only this kind of enemy has.</summary>
public sealed class EnemyUniqueFxController : CharacterFxController
{
    [Content] private float _weaponEffectDelay = 0;
    [Content] private List<WeaponParticleSystem> _weaponEffects = [];
    [Content] private Particles? _corpseDestroy = null;
    [Content] private Particles? _dividing = null;
    [Content] private Particles? _shot = null;
    [Content] private FxController? _teleportStart = null;
    [Content] private FxController? _teleportFinish = null;
    [Content] private FxController? _teleportWait = null;

    public override void OnDamageReceived(WeaponType weaponType)
    {
        base.OnDamageReceived(weaponType);
        RunWeaponEffect(weaponType, _weaponEffectDelay);
    }

    public void RunWeaponEffect(WeaponType weaponType, float delay)
    {
        foreach (var effect in _weaponEffects)
        {
            if (effect.WeaponType == weaponType)
                Play(effect.ParticleSystem, delay);
        }
    }

    public void DestroyCorpse(Action callback)
    {
        if (_corpseDestroy == null)
        {
            callback();
            return;
        }

        _corpseDestroy.Play();
        WaitAndInvokeAsync(_corpseDestroy, callback, UntilDestroyed).Forget(this);
    }

    public void Divide() => _dividing?.Play();
    public void Shot() => _shot?.Play();

    public void TeleportStart()
    {
        TeleportWaitStop();
        _teleportStart?.Play();
    }

    /// <summary>Plays the effect of arriving after a teleport, and then the one that stays until the next teleport.</summary>
    public void TeleportFinish() => _teleportFinish?.Play(TeleportWaitPlay);
    public void TeleportWaitPlay() => _teleportWait?.Play();
    public void TeleportWaitStop() => _teleportWait?.Stop();
}

/// <summary>The particles that play when one kind of weapon has hit.</summary>
[Content]
public sealed class WeaponParticleSystem
{
    public WeaponType WeaponType { get; set; }
    [Content(Required = true)] public Particles ParticleSystem { get; set; } = null!;
}
