using Embermoor.Battle.Logic.ActiveEffects;
using Embermoor.Engine;
using Embermoor.Resources.Pools;
using Embermoor.Resources.Tables;

namespace Embermoor.Battle.Effects.Status;

/// <summary>A shell around the fighter while nothing can hurt him.</summary>
public abstract class ShieldView<T> : DamageEffect<T> where T : ShieldEffect
{
    private BattleAssetItem _shell = null!;

    protected virtual bool CanRise => true;

    protected override void Begin(SpawnPoint spawnPoint) => RunAsync(spawnPoint).Forget(CharacterController);

    protected void On()
    {
        if (CanRise)
        {
            Model.DefenceStart();
            _shell.SetActive(true);
            _shell.Object.GetInChildren<ShieldDown>()?.Activate();
        }

        After(Model.Duration, Off);
    }

    /// <summary>Called when the shield has run out.</summary>
    protected virtual void OnOff() => Return();

    private async Task RunAsync(SpawnPoint spawnPoint)
    {
        if (await ShowAsync(spawnPoint) is not { } shell)
            return;

        _shell = shell;
        _shell.SetActive(false);
        On();
    }

    private void Off()
    {
        Model.DefenceComplete();
        _shell.SetActive(false);
        OnOff();
    }
}

/// <summary>A shield that returns after a pause, unless its frequency is <see cref="Once"/>.</summary>
public sealed class Defence : ShieldView<DefenceEffect>
{
    private const float Once = -1;

    public override ActiveEffectKind Kind => ActiveEffectKind.DamageDefence;
    protected override bool CanRise => Model.CanDefence();

    protected override void OnOff()
    {
        if (Model.Frequency == Once)
            Return();
        else
            After(Model.Frequency, On);
    }
}

public sealed class DefenceSingle : ShieldView<DefenceSingleEffect>
{
    public override ActiveEffectKind Kind => ActiveEffectKind.DamageDefenceSingle;
}
