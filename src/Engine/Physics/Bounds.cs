using System.Numerics;

namespace Embermoor.Engine;

/// <summary>An axis-aligned bounding box.</summary>
/// <param name="Extents">Half the size.</param>
public readonly record struct Bounds(Vector3 Centre, Vector3 Extents)
{
    public Vector3 Min => Centre - Extents;
    public Vector3 Max => Centre + Extents;
}
