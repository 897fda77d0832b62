using Embermoor.Battle.Actors.Allies;
using Embermoor.Battle.Effects.Zones;
using Embermoor.Engine;

namespace Embermoor.Battle.Actors.Pets;

/// <summary>What one pet has in mind.</summary>
public sealed class PetBehaviorData(PetController pet, Transform anchor) : AllyBehaviorData(pet)
{
    /// <summary>Its place beside the hero.</summary>
    public Transform PlayerTransform => anchor;

    /// <summary>The beam that it casts.</summary>
    public CollisionEEController? CollisionEEController { get; set; }
    public float BehaviorDuration { get; set; }
    public float MoveSpeed { get; set; }
}
