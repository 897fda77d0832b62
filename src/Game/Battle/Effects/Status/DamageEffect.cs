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
/// What is seen of a status effect on a fighter. It also is the effect's clock: it calls its ticks and hands it back at the end.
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

    /// <summary>An id in the battle's table; empty for views without a picture of their own.</summary>
    public string VisualEffectName => DamageEffectMetaController.Instance.Looks.Find(Kind)?.Picture ?? "";

    public bool IsFinished { get; private set; }

    public DamageEffect CreateInstance(DamageEffectData data)
    {
        var view = (DamageEffect)Activator.CreateInstance(GetType())!;
        (view.Effect, view.CharacterController) = (data.Model, data.CharacterController);
        return view;
    }

    /// <param name="returnAction">Ends the view from within.</param>
    public void Run(SpawnPoint spawnPoint, Action<DamageEffect> returnAction)
    {
        _returnAction = returnAction;
        Begin(spawnPoint);
    }

    /// <summary>The same kind was put on the fighter once more.</summary>
    public virtual void Update() { }

    /// <summary>Only the first call counts: by the second one its picture may serve somebody else.</summary>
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

    /// <summary>Lets go of everything that <see cref="Begin"/> took.</summary>
    protected virtual void End() { }

    /// <summary>The effect is over.</summary>
    protected void Return() => _returnAction!(this);

    /// <summary>Brings the picture. Null when the effect has ended meanwhile: then there is nothing left to do.</summary>
    protected async Task<BattleAssetItem?> ShowAsync(SpawnPoint spawnPoint)
    {
        var visual = await DamageEffectMetaController.Instance.SpawnAsync(VisualEffectName, spawnPoint);
        if (!IsFinished)
            return _visual = visual;

        visual.ReturnToPool();
        return null;
    }

    /// <summary>There is one timer. It ends with the view.</summary>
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
