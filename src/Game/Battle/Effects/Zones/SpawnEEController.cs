using Embermoor.Engine;

namespace Embermoor.Battle.Effects.Zones;

/// <summary>A strike: an object that travels to its target and then hits once.</summary>
public sealed class SpawnEEController : EEController, IZoneListener
{
    /// <summary>The visual on the way to the target.</summary>
    [Content(Required = true)] private SceneObject _movingFX = null!;

    /// <summary>The visual of the strike.</summary>
    [Content(Required = true)] private Particles _attackFX = null!;

    private bool _hasHit;

    public override void Play()
    {
        _movingFX.Active = false;
        SetActiveCollider(true);
        _attackFX.Object.Active = true;
        _attackFX.Play();
    }

    public void OnZoneEnter(Collider other)
    {
        if (_hasHit || other.Tag != TargetTag)
            return;

        _hasHit = true;
        Hit(Target, Source);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        _attackFX.OnStopped += ReturnToPool;
    }

    protected override void ResetValue()
    {
        _hasHit = false;
        _movingFX.Active = true;
        _attackFX.Object.Active = false;
    }
}
