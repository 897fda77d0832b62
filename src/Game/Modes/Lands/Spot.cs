using System.Numerics;
using Embermoor.Engine;

namespace Embermoor.Modes.Lands;

/// <summary>
/// What stands at a <see cref="Spot"/>. The scout waits with her quests, and Protect is the camp that the hero has to protect for her.
/// Hiding spots are for the festival's hide-and-seek: the special ones for hiders in a monster's costume.
/// </summary>
public enum SpotKind
{
    /// <summary>A person in the hub. The object's name tells who it is.</summary>
    Person,
    Crate, Urn, Explosive, Bush, Herb, Reliquary, SupplyChest,
    Mercenary, Scout, Protect,
    Angel, Demon, Engineer, FortuneTeller,
    Hiding, SpecialHiding,
}

/// <summary>A place that a map keeps free for somebody or something. The template of its kind says what stands there.</summary>
public sealed class Spot : Component
{
    [Content(Required = true)] public SpotKind Kind { get; set; }

    /// <summary>Pairs of x and z, measured from the spot: where a mercenary patrols, or where the attackers of a place come from.</summary>
    public List<Vector2> Points { get; set; } = [];

    public IEnumerable<Vector3> WorldPoints => Points.Select(point => Transform.Position + new Vector3(point.X, 0, point.Y));
}
