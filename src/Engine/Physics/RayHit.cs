using System.Numerics;

namespace Embermoor.Engine;

/// <summary>The result of a raycast or a sphere cast.</summary>
/// <param name="Point">On the surface.</param>
/// <param name="Distance">The distance travelled by the ray, or by the sphere's centre.</param>
public readonly record struct RayHit(Collider Collider, Vector3 Point, Vector3 Normal, float Distance);
