using Embermoor.Battle.Logic.ActiveEffects;
using Embermoor.Battle.Logic.Characteristics;
using Embermoor.Battle.Logic.Projectiles;
using Embermoor.Battle.Logic.Run;

namespace Embermoor.Battle.Logic.Characters;

/// <summary>A fighter: its health, the damage it deals and the status effects on it.</summary>
public abstract class Character(IBattleRun run) : ICharacter, IDisposable
{
    private readonly Dictionary<ActiveEffectKind, List<ActiveEffect>> _appliedActiveEffects = [];

    public event Action<ActiveEffect>? EffectAdded;
    public event Action<ActiveEffect>? EffectUpdated;
    public event Action<ActiveEffect>? EffectRemoved;
    public event Action? EffectResetting;

    public abstract BaseHealthCharacteristic BaseHealthCharacteristic { get; }
    public abstract BaseProjectileDamageCharacteristic BaseProjectileCharacteristic { get; }
    public virtual bool IsBoss => false;
    public float Health => BaseHealthCharacteristic.Health;
    public float MaxHP => BaseHealthCharacteristic.MaxHealth;
    public bool IsDamageReceivedOnce { get; set; }
    public float MoveSpeed { get; set; }
    public IReadOnlyList<ActiveEffect> AppliedActiveEffects =>
        _appliedActiveEffects.Count == 0 ? [] : [.. _appliedActiveEffects.Values.SelectMany(effects => effects)];

    protected IBattleRun Run => run;

    public virtual IProjectile GetProjectile() => run.ProjectilesSystem.GetSimpleProjectile(this);

    public void Hit(HitInfo hitInfo)
    {
        BaseHealthCharacteristic.ApplyDamage(GetDamage(hitInfo), hitInfo.Kind, hitInfo);
        IsDamageReceivedOnce = true;
    }

    public void ApplyProjectileDamage(IProjectileDamageReceiver projectileDamageReceiver, HitInfoProjectile projectileInfo) =>
        projectileDamageReceiver.Hit(BaseProjectileCharacteristic.GetHit(projectileDamageReceiver, projectileInfo));

    public void ApplyEffect(ActiveEffect effect, bool canUpdate, bool isStackable)
    {
        var isThere = _appliedActiveEffects.TryGetValue(effect.Kind, out var effects);
        if (!isThere || isStackable)
        {
            // The event comes first, because the views expect the effect not to be in the list yet.
            EffectAdded?.Invoke(effect);
            if (!_appliedActiveEffects.TryGetValue(effect.Kind, out effects))
                _appliedActiveEffects[effect.Kind] = effects = [];

            effects.Add(effect);
        }
        else if (canUpdate)
        {
            EffectUpdated?.Invoke(effect);
        }
    }

    public bool CanApply(ActiveEffectKind effectKind) =>
        BaseHealthCharacteristic.IsAlive && !_appliedActiveEffects.ContainsKey(effectKind);

    public void RemoveActiveEffect(ActiveEffect effect)
    {
        effect.Complete();
        _appliedActiveEffects.Remove(effect.Kind);
        EffectRemoved?.Invoke(effect);
    }

    /// <summary>Removes a status effect that has ended, and all others of the same kind with it.</summary>
    public void OnEffectCompleted(ActiveEffect effect)
    {
        effect.Dispose();
        _appliedActiveEffects.Remove(effect.Kind);
    }

    /// <summary>Ends all status effects.</summary>
    public void RemoveEffects()
    {
        EffectResetting?.Invoke();
        foreach (var effect in AppliedActiveEffects)
            effect.Complete();

        _appliedActiveEffects.Clear();
    }

    public virtual void Dispose()
    {
        foreach (var effect in AppliedActiveEffects)
            effect.Dispose();

        _appliedActiveEffects.Clear();
    }

    /// <summary>The damage of a hit after armour and resistances.</summary>
    protected virtual float GetDamage(in HitInfo hitInfo) => hitInfo.Damage;
}
