using System.Numerics;
using Embermoor.Battle.Effects.Status;
using Embermoor.Battle.Logic.ActiveEffects;
using Embermoor.Battle.Logic.Characters;
using Embermoor.Battle.Logic.Projectiles;
using Embermoor.Engine;
using Embermoor.Meta.Inventory;

namespace Embermoor.Battle.World;

/// <summary>
/// The scene object of a fighter. Shows what happens to the fighter's data, which is its <see cref="Model"/>, and raises events about it.
/// </summary>
public abstract class CharacterController : Component
{
    [Content] private CharacterFxController? _characterFxController = null;
    [Content] private DamageEffectController? _effectController = null;
    [Content] private CharacterAudioController? _audioController = null;

    // Made once, since a pooled view subscribes anew for each life.
    private readonly Action<HitType, HitInfo> _onDied;
    private readonly Action<float, float, HitType, HitInfo> _onDamageReceived;
    private readonly Action<ActiveEffect> _onEffectAdded, _onEffectRemoved;
    private readonly Action _onEffectsRemoving;

    protected CharacterController()
    {
        (_onDied, _onDamageReceived) = (OnDied, OnDamageReceived);
        (_onEffectAdded, _onEffectRemoved, _onEffectsRemoving) = (OnEffectAdded, OnEffectRemoved, OnEffectsRemoving);
    }

    /// <summary>Raised when <see cref="Model"/> was set, before this object subscribes to its events.</summary>
    public event Action? Initialized;
    public event Action? Died;
    public event Action<HitInfo>? DamageReceived;

    /// <summary>The fighter's data and rules, such as health and damage; null until the scene object is set up.</summary>
    public ICharacter Model { get; private protected set; } = null!;
    public IProjectileDamageReceiver ProjectileDamageReceiver => Model;
    public CharacterFxController? CharacterFx => _characterFxController;
    public virtual DamageEffectController? EffectController => _effectController;
    public CharacterAudioController? Audio => _audioController;

    /// <summary>The collider that shots at this fighter aim for.</summary>
    public virtual Collider? HitCollider => null;

    /// <summary>The source id that this fighter's hits report. If it is empty, they report the weapon instead.</summary>
    public virtual string HitSource => "";

    public void Initialize() => Initialized?.Invoke();

    public void KnockBack(Vector3 position, float distance) => OnKnockBackReceived(position, distance);
    public IProjectile GetProjectile() => Model.GetProjectile();
    public float GetHealth() => Model.Health;
    public void SetFullHealth() => Model.BaseHealthCharacteristic.SetHealth(Model.MaxHP);

    /// <summary>Takes all of the fighter's health, which costs a life like any lethal hit.</summary>
    public void Kill() => Model.BaseHealthCharacteristic.SetHealth(0);

    protected virtual void Subscribe()
    {
        Model.BaseHealthCharacteristic.Died += _onDied;
        Model.BaseHealthCharacteristic.DamageReceived += _onDamageReceived;
        Model.EffectAdded += _onEffectAdded;
        Model.EffectUpdated += _onEffectAdded;
        Model.EffectRemoved += _onEffectRemoved;
        Model.EffectResetting += _onEffectsRemoving;
    }

    protected virtual void Unsubscribe()
    {
        if (Model == null)
            return;

        Model.BaseHealthCharacteristic.Died -= _onDied;
        Model.BaseHealthCharacteristic.DamageReceived -= _onDamageReceived;
        Model.EffectAdded -= _onEffectAdded;
        Model.EffectUpdated -= _onEffectAdded;
        Model.EffectRemoved -= _onEffectRemoved;
        Model.EffectResetting -= _onEffectsRemoving;
    }

    protected virtual void OnDied(HitType type, HitInfo hitInfo) => Died?.Invoke();

    /// <param name="count">The damage of the hit.</param>
    /// <param name="realCount">The health that was lost.</param>
    protected virtual void OnDamageReceived(float count, float realCount, HitType type, HitInfo hitInfo)
    {
        if (!type.IsPeriodicalDamage())
            _characterFxController?.OnDamageReceived(hitInfo.ProjectileInfo.Projectile?.WeaponInfo?.WeaponType ?? WeaponType.None);

        if (type != HitType.Miss && hitInfo.ProjectileInfo.Direction != Vector3.Zero)
            _characterFxController?.ShowHit(type, hitInfo.ProjectileInfo);

        DamageReceived?.Invoke(hitInfo);
    }

    protected virtual void OnKnockBackReceived(Vector3 position, float distance) { }

    /// <summary>Called for a new status effect, and when one of the same kind is applied again.</summary>
    private void OnEffectAdded(ActiveEffect effect) => EffectController?.AddEffect(effect, this);

    private void OnEffectRemoved(ActiveEffect effect) => EffectController?.HasEffect(effect.Kind)?.Finish();
    private void OnEffectsRemoving() => EffectController?.RemoveAllEffects();
}

/// <summary>The scene object of one kind of fighter, such as an enemy or a pet.</summary>
public abstract class CharacterController<T> : CharacterController where T : class, ICharacter
{
    public T Character => (T)Model;

    /// <summary>
    /// Sets the fighter's data, which this object will show. A pooled object is first disconnected from its previous fighter.
    /// </summary>
    public virtual void Init(T model)
    {
        Unsubscribe();
        Model = model;
        Initialize();
        Subscribe();
    }

    protected override void OnDestroyed() => Unsubscribe();
}
