using System.Numerics;
using Embermoor.Engine;

namespace Embermoor.Battle.World.Hero.Abilities;

/// <summary>Keeps what lies around the hero from turning with him.</summary>
[Order(100)]
public sealed class HeroShootingZoneStabilizer : Component, IFixedUpdate, ILateUpdate
{
    public void FixedUpdate() => Transform.Rotation = Quaternion.Identity;

    // The hero also turns after the physics step.
    public void LateUpdate() => Transform.Rotation = Quaternion.Identity;
}
