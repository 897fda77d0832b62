using System.Numerics;
using Embermoor.Battle.Logic.Characters;
using Embermoor.Battle.Logic.Projectiles;
using Embermoor.Battle.World;
using Embermoor.Engine;
using Embermoor.Resources.Tables;

namespace Embermoor.Battle.Effects.Zones;

/// <summary>A pooled thing on the battlefield that hurts by being there.</summary>
public abstract class EEController : Component, IUpdate
{
    /// <summary>What it is going to do, and in which frame.</summary>
    private readonly List<(long Due, Action Call)> _plans = [];
    private readonly Action _play;
    private List<Collider> _colliders = [];
    private BattleAssetItem? _item;
    private Tween? _travel;

    protected EEController() => _play = Play;

    /// <summary>Whom it hurts, however many are in it.</summary>
    protected CharacterController? Target { get; private set; }

    /// <summary>Whose hits these are.</summary>
    protected IProjectileDamageApplier? DamageApplier { get; private set; }

    protected string TargetTag { get; private set; } = "";

    /// <summary>What a hit is blamed on: the enemy that carries the zone, else the zone.</summary>
    protected string Id => _item?.Id ?? Name;
    protected string Source => GetInParents<CharacterController>() is { HitSource.Length: > 0 } owner ? owner.HitSource : Id;

    public virtual void Init(CharacterController? target, IProjectileDamageApplier? damageApplier, string targetTag)
    {
        (Target, DamageApplier, TargetTag) = (target, damageApplier, targetTag);
        ResetAll();
    }

    public virtual void Play() { }

    public void TravelTo(Vector3 place, float seconds) => _travel = Transform.MoveTo(place, seconds).Ease(Ease.Linear);

    /// <param name="delay">In seconds.</param>
    public void Play(double delay)
    {
        if (delay > 0)
            Later(delay, _play);
        else
            Play();
    }

    /// <summary>From outside, before it has ended.</summary>
    public virtual void Stop() => ResetAll();

    public void ReturnToPool()
    {
        ResetAll();
        (ReleaseDamageApplier() as IProjectile)?.ReturnToPool();
        Target = null;
        EnvironmentEffectMetaController.Instance.TakeBack(this, _item);
    }

    public virtual void Update()
    {
        for (var i = 0; i < _plans.Count; i++)
        {
            var (due, call) = _plans[i];
            if (Clock.Game.Frames < due)
                continue;

            _plans.RemoveAt(i--);
            call();
        }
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

    protected void Later(double seconds, Action call) => _plans.Add((Clock.Game.Frames + Clock.FramesFor(seconds), call));

    protected void Cancel(Action call)
    {
        for (var i = _plans.Count - 1; i >= 0; i--)
        {
            if (_plans[i].Call == call)
                _plans.RemoveAt(i);
        }
    }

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
        _travel?.Stop();
        _plans.Clear();
    }
}
