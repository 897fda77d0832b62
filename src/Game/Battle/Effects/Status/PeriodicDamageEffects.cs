using Embermoor.Battle.Logic.ActiveEffects;
using Embermoor.Engine;
using Embermoor.Resources.Pools;

namespace Embermoor.Battle.Effects.Status;

/// <summary>Shows a status effect such as fire or poison while it lasts, and deals its damage at regular intervals.</summary>
public abstract class PeriodicDamageEffect<T> : DamageEffect<T> where T : TickingEffect
{
    private float _time;

    protected override void Begin(SpawnPoint spawnPoint) => RunAsync(spawnPoint).Forget(CharacterController);

    private async Task RunAsync(SpawnPoint spawnPoint)
    {
        if (await ShowAsync(spawnPoint) == null)
            return;

        if (Model.Frequency > 0)
        {
            Every(Model.Frequency, Tick);
            return;
        }

        Debug.LogError($"{Model.Id} has no time between two ticks");
        Model.Invoke();
        Return();
    }

    private void Tick()
    {
        Model.Invoke();
        _time += Model.Frequency;
        if (_time >= Model.Duration && !IsFinished)
            Return();
    }
}

public sealed class Blaze : PeriodicDamageEffect<FireEffect>
{
    public override ActiveEffectKind Kind => ActiveEffectKind.Fire;
}

public sealed class Poison : PeriodicDamageEffect<PoisonEffect>
{
    public override ActiveEffectKind Kind => ActiveEffectKind.Poison;
}

public sealed class Freeze : PeriodicDamageEffect<IceEffect>
{
    public override ActiveEffectKind Kind => ActiveEffectKind.Ice;
}
