using Embermoor.Engine;

namespace Embermoor.Battle.Effects.Zones;

/// <summary>A mark on the ground that turns into a zone.</summary>
public sealed class AimingEEController : EEController
{
    [Content] private float _duration = 1;

    /// <summary>The visual of the mark.</summary>
    [Content(Required = true)] private SceneObject _attackFX = null!;

    /// <summary>Asset id of the zone that replaces the mark.</summary>
    [Content(Required = true)] private string _environmentEffect = "";

    /// <summary>Seconds for which the mark shows.</summary>
    public float Duration => _duration;

    public override void Play()
    {
        _attackFX.Active = true;
        Later(_duration, Strike);
    }

    protected override void ResetValue() => _attackFX.Active = false;

    private void Strike()
    {
        // The zone takes over the damage applier, so the mark must not return it to its pool.
        EnvironmentEffectMetaController.Instance.SpawnEnvironmentEffect(
            _environmentEffect, ReleaseDamageApplier(), Transform.Position, TargetTag, -1);
        ReturnToPool();
    }
}
