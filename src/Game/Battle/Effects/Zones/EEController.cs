using Embermoor.Battle.Logic.Characters;
using Embermoor.Battle.Logic.Projectiles;
using Embermoor.Battle.World;
using Embermoor.Engine;
using Embermoor.Resources.Tables;

namespace Embermoor.Battle.Effects.Zones;

/// <summary>A pooled thing on the battlefield that hurts by being there.</summary>
public abstract class EEController : Component
{
    private readonly List<IDisposable> _timers = [];
    private List<Collider> _colliders = [];
    private BattleAssetItem? _item;

    /// <summary>Whom it hurts, however many are in it.</summary>
    protected CharacterController? Target { get; private set; }

    /// <summary>Whose hits these are.</summary>
    protected IProjectileDamageApplier? DamageApplier { get; private set; }

    protected string TargetTag { get; private set; } = "";

    /// <summary>What a hit is blamed on: the enemy that carries the zone, else the zone.</summary>
    protected string Id => _item?.Id ?? Name;
    protected string Source => GetAbove<CharacterController>() is { HitSource.Length: > 0 } owner ? owner.HitSource : Id;

    public virtual void Init(CharacterController? target, IProjectileDamageApplier? damageApplier, string targetTag)
    {
        (Target, DamageApplier, TargetTag) = (target, damageApplier, targetTag);
        ResetAll();
    }

    public virtual void Play() { }

    /// <summary>From outside, before it has ended.</summary>
    public virtual void Stop() => ResetAll();

    public void ReturnToPool()
    {
        ResetAll();
        (ReleaseDamageApplier() as IProjectile)?.ReturnToPool();
        Target = null;
        EnvironmentEffectMetaController.Instance.TakeBack(this, _item);
    }

    protected override void OnCreated()
    {
        _item = Get<BattleAssetItem>();
        _colliders = Object.GetAll<Collider>();
    }

    protected override void OnDestroyed() => ResetAll();

    /// <summary>Forgets whom it has hit.</summary>
    protected virtual void ResetValue() { }

    /// <summary>Who takes it over also gives it back.</summary>
    protected IProjectileDamageApplier? ReleaseDamageApplier()
    {
        var applier = DamageApplier;
        DamageApplier = null;
        return applier;
    }

    internal void Later(double seconds, Action call) => _timers.Add(After(seconds, call));

    protected void Hit(CharacterController? who, string source)
    {
        if (who?.Model is { } model)
            DamageApplier?.ApplyProjectileDamage(model, new HitInfoProjectile(source));
    }

    /// <summary>They agree, so the first one says whether there is anything to do.</summary>
    protected void SetActiveCollider(bool value)
    {
        foreach (var collider in _colliders)
        {
            if (collider.Enabled == value)
                return;
            collider.Enabled = value;
        }
    }

    private void ResetAll()
    {
        ResetValue();
        SetActiveCollider(false);
        foreach (var timer in _timers)
            timer.Dispose();
        _timers.Clear();
    }
}
