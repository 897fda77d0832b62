using Embermoor.Engine;

namespace Embermoor.Battle.World.Hero.Weapons;

/// <summary>Plays the muzzle effect of a weapon.</summary>
public sealed class WeaponController : Component
{
    [Content(Required = true)] private Particles _muzzleEffect = null!;

    public void Shoot() => _muzzleEffect.Play();
}
