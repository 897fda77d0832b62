using Embermoor.Engine;

namespace Embermoor.Battle.Effects.BlackHole;

/// <summary>On a pooled projectile: switches its black hole on again for each flight.</summary>
public sealed class BlackHoleProjectileEnabler : Component
{
    [Content(Required = true)] private BlackHoleController _blackHoleController = null!;

    protected override void OnEnabled()
    {
        _blackHoleController.Object.Active = true;
        _blackHoleController.EnableColliders();
    }
}
