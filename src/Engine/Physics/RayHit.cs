using System.Numerics;

namespace Embermoor.Engine;

/// <summary>What a ray or a flying ball met.</summary>
/// <param name="Point">On the surface.</param>
/// <param name="Distance">How far the ray, or the ball's middle, had come.</param>
public readonly record struct RayHit(Collider Collider, Vector3 Point, Vector3 Normal, float Distance);
