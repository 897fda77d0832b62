using Embermoor.Battle.Logic.ActiveEffects;
using Embermoor.Resources.Pools;

namespace Embermoor.Battle.Effects.Status;

/// <summary>Nobody answers the call yet.</summary>
public sealed class SummonShadowCloneEffect : DamageEffect<SummonShadowClone>
{
    public override ActiveEffectKind Kind => ActiveEffectKind.SummonShadowClone;
    protected override void Begin(SpawnPoint spawnPoint) { }
}

/// <summary>Nobody answers the call yet.</summary>
public sealed class SummonOneEyeBatEffect : DamageEffect<SummonOneEyeBat>
{
    public override ActiveEffectKind Kind => ActiveEffectKind.SummonOneEyeBat;
    protected override void Begin(SpawnPoint spawnPoint) { }
}
