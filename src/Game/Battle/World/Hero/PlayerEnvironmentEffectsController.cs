using Embermoor.Battle.Logic.Characteristics;
using Embermoor.Core;
using Embermoor.Engine;

namespace Embermoor.Battle.World.Hero;

/// <summary>Lets the hero walk through what his abilities let him cross.</summary>
public sealed class PlayerEnvironmentEffectsController : Component
{
    private EnvironmentInteractionCharacteristic? _environmentCharacteristic;
    private PlayerController _player = null!;

    public void Setup(PlayerController player, EnvironmentInteractionCharacteristic environmentCharacteristic)
    {
        UnSubscribe();
        (_player, _environmentCharacteristic) = (player, environmentCharacteristic);
        environmentCharacteristic.OnChanged += UpdateState;
        UpdateState();
    }

    public void UnSubscribe()
    {
        if (_environmentCharacteristic != null)
            _environmentCharacteristic.OnChanged -= UpdateState;

        _environmentCharacteristic = null;
    }

    protected override void OnDestroyed() => UnSubscribe();

    private void UpdateState()
    {
        var ignored = _environmentCharacteristic!.IgnoredObjects;
        _player.MovingCollider.Layer = (ignored.Contains(EnvironmentObjectType.Wall), ignored.Contains(EnvironmentObjectType.Water)) switch
        {
            (true, true) => Layers.PlayerWallAndWaterWalkingLayer,
            (true, false) => Layers.PlayerWallWalkingLayer,
            (false, true) => Layers.PlayerWaterWalkingLayer,
            _ => Layers.PlayerWalkingLayer,
        };
    }
}
