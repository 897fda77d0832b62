using Embermoor.Battle.Logic.ActiveEffects;
using Embermoor.Battle.World;
using Embermoor.Core.Balance;
using Embermoor.Engine;
using Embermoor.Resources.Pools;
using Embermoor.Resources.Tables;

namespace Embermoor.Battle.Effects.Status;

public readonly record struct DamageEffectData(ActiveEffect Model, CharacterController CharacterController)
    : IBuildableInstanceData<ActiveEffectKind>
{
    public ActiveEffectKind Kind => Model.Kind;
}

public sealed class EffectsBuilder : InstancesBuilder<ActiveEffectKind, DamageEffect, DamageEffectData>;

/// <summary>
/// Shows a status effect on a fighter, even one without damage, and runs its timer, which triggers the ticks and ends the effect.
/// </summary>
public abstract class DamageEffect : IBuildable<ActiveEffectKind, DamageEffect, DamageEffectData>
{
    private Action<DamageEffect>? _returnAction;
    private BattleAssetItem? _visual;
    private IDisposable? _timer;

    public event Action<DamageEffect>? OnFinished;

    public abstract ActiveEffectKind Kind { get; }
    public ActiveEffect Effect { get; private set; } = null!;
    public CharacterController CharacterController { get; private set; } = null!;

    /// <summary>Asset id of the visual on the fighter. Empty for effects without one.</summary>
    public string VisualEffectName => DamageEffectMetaController.Instance.Looks.Find(Kind)?.Picture ?? "";

    public bool IsFinished { get; private set; }

    public DamageEffect CreateInstance(DamageEffectData data)
    {
        var view = (DamageEffect)Activator.CreateInstance(GetType())!;
        (view.Effect, view.CharacterController) = (data.Model, data.CharacterController);
        return view;
    }

    /// <param name="returnAction">Called by the view itself when the effect is over.</param>
    public void Run(SpawnPoint spawnPoint, Action<DamageEffect> returnAction)
    {
        _returnAction = returnAction;
        Begin(spawnPoint);
    }

    /// <summary>Called when the fighter gets a status effect of the same kind again while this one runs. Not called each frame.</summary>
    public virtual void Update() { }

    /// <summary>
    /// Ends the effect. Only the first call counts, because the pooled visual may belong to another fighter by the second one.
    /// </summary>
    public void Finish()
    {
        if (IsFinished)
            return;

        IsFinished = true;
        if (_visual.Exists())
            _visual.ReturnToPool();
        _timer?.Dispose();
        End();
        Effect.Complete();
        OnFinished?.Invoke(this);
    }

    protected abstract void Begin(SpawnPoint spawnPoint);

    /// <summary>Undoes what <see cref="Begin"/> has set up, such as event subscriptions.</summary>
    protected virtual void End() { }

    /// <summary>Ends the effect. For derived classes; all others call <see cref="Finish"/>.</summary>
    protected void Return() => _returnAction!(this);

    /// <summary>
    /// Spawns the visual on the fighter. Returns null if the effect has ended meanwhile, so that there is nothing left to do.
    /// </summary>
    protected async Task<BattleAssetItem?> ShowAsync(SpawnPoint spawnPoint)
    {
        var visual = await DamageEffectMetaController.Instance.SpawnAsync(VisualEffectName, spawnPoint);
        if (!IsFinished)
            return _visual = visual;

        visual.ReturnToPool();
        return null;
    }

    /// <summary>
    /// Calls back once after some seconds, unless the effect ends before. Replaces an earlier <see cref="After"/> or <see cref="Every"/>.
    /// </summary>
    protected void After(float seconds, Action call) => Replace(CharacterController.After(seconds, call));

    protected void Every(float seconds, Action call) => Replace(CharacterController.Every(seconds, call));

    private void Replace(IDisposable timer)
    {
        _timer?.Dispose();
        _timer = timer;
    }
}

public abstract class DamageEffect<T> : DamageEffect where T : ActiveEffect
{
    public T Model => (T)Effect;
}
