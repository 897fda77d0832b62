using Embermoor.Engine;

namespace Embermoor.Battle.World.Hero.Weapons;

/// <summary>What a weapon shows when it fires.</summary>
public sealed class WeaponController : Component
{
    [Content(Required = true)] private Particles _muzzleEffect = null!;

    public void Shoot() => _muzzleEffect.Play();
}
