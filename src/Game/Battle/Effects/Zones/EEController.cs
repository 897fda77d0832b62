using System.Numerics;
using Embermoor.Battle.Logic.Characters;
using Embermoor.Battle.Logic.Projectiles;
using Embermoor.Battle.World;
using Embermoor.Core;
using Embermoor.Engine;
using Embermoor.Resources.Tables;

namespace Embermoor.Battle.Effects.Zones;

/// <summary>
/// Base of the environment effects: pooled objects on the battlefield, such as zones, strikes, beams and summoned allies.
/// </summary>
public abstract class EEController : Component, IUpdate
{
    /// <summary>The planned calls, each with the game frame in which it is due.</summary>
    private readonly List<(long Due, Action Call)> _plans = [];
    private readonly Action _play;
    private List<Collider> _colliders = [];
    private BattleAssetItem? _item;
    private Tween? _travel;

    protected EEController() => _play = Play;

    /// <summary>
    /// The fighter that the effect was started for. Most zones and strikes hurt him; other effects find their targets themselves.
    /// </summary>
    protected CharacterController? Target { get; private set; }

    /// <summary>Deals the effect's damage in the name of the fighter who caused it.</summary>
    protected IProjectileDamageApplier? DamageApplier { get; private set; }

    protected string TargetTag { get; private set; } = "";

    internal bool IsAimedAtHero => TargetTag == Tags.Player;

    /// <summary>
    /// The effect's asset id. Hits mostly report <see cref="Source"/> instead: the id of the enemy that carries the effect, if there is
    /// one.
    /// </summary>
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

    /// <summary>Ends the effect early.</summary>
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

    /// <summary>
    /// Puts the effect back into its initial state, in which it has hit nobody yet. Called when the pooled effect is set up, stopped or
    /// returned to its pool.
    /// </summary>
    protected virtual void ResetValue() { }

    /// <summary>Hands the damage applier over. Whoever takes it also has to return it to its pool.</summary>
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

    /// <summary>
    /// Switches all colliders on or off. They always have the same state, so the first one tells whether anything has to change.
    /// </summary>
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
