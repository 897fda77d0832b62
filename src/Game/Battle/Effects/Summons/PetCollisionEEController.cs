using System.Numerics;
using Embermoor.Battle.Effects.Zones;
using Embermoor.Engine;

namespace Embermoor.Battle.Effects.Summons;

/// <summary>A summoned ally that casts a beam.</summary>
public sealed class PetCollisionEEController : SummonedPetEEController
{
    /// <summary>Asset id of the beam.</summary>
    [Content] private string _effect = "";
    [Content(Required = true)] private SceneObject _emitter = null!;

    private CollisionEEController? _beam;

    protected override Vector3 EmitPosition => _emitter.Transform.Position;

    protected override void Attack() => CastAsync().Forget(this);

    protected override void ResetValue()
    {
        base.ResetValue();
        _beam?.StopIfCastFrom(_emitter);
        _beam = null;
    }

    private async ValueTask CastAsync()
    {
        _beam = await EnvironmentEffectMetaController.Instance.SpawnCollisionEffectAsync(_effect, DamageApplier, EmitPosition, _emitter);
        if (!IsLive)
            _beam?.Stop();
        else if (_beam != null)
            Later(_beam.TotalDuration, DoBehavior);
    }
}
