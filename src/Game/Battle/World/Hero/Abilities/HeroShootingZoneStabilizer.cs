using System.Numerics;
using Embermoor.Engine;

namespace Embermoor.Battle.World.Hero.Abilities;

/// <summary>Keeps its object from turning with the hero, such as the circle that shows his range.</summary>
[Order(100)]
public sealed class HeroShootingZoneStabilizer : Component, IFixedUpdate, ILateUpdate
{
    public void FixedUpdate() => Transform.Rotation = Quaternion.Identity;

    // The hero also turns after the physics step.
    public void LateUpdate() => Transform.Rotation = Quaternion.Identity;
}
