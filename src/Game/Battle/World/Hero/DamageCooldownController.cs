using Embermoor.Battle.Logic.Characteristics;
using Embermoor.Battle.Logic.Characters;
using Embermoor.Engine;

namespace Embermoor.Battle.World.Hero;

/// <summary>Makes the hero invulnerable for a moment after a hit.</summary>
public sealed class DamageCooldownController : Component
{
    [Content] private float _duration = 0.75f;

    private HealthCharacteristic? _health;
    private IDisposable? _durationSub;
    private Action? _endCooldown;

    public void Init(PlayerCharacter character)
    {
        UnSubscribe();
        _health = character.HealthCharacteristic;
        _health.DamageReceived += Damaged;
    }

    public void UnSubscribe()
    {
        if (_health != null)
            _health.DamageReceived -= Damaged;

        EndCooldown();
        _health = null;
    }

    protected override void OnDestroyed() => UnSubscribe();

    /// <summary>Starts the cooldown. Hits during the cooldown don't make it longer.</summary>
    private void Damaged(float value, float realValue, HitType hitType, HitInfo hit)
    {
        if (hitType.IsElemental())
            _health!.IsElementalDamageCooldown = true;

        _health!.IsDamageCooldown = true;
        _durationSub ??= After(_duration, _endCooldown ??= EndCooldown);
    }

    private void EndCooldown()
    {
        if (_health != null)
            (_health.IsDamageCooldown, _health.IsElementalDamageCooldown) = (false, false);

        _durationSub?.Dispose();
        _durationSub = null;
    }
}
