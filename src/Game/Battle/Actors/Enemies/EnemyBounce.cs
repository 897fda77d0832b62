using System.Numerics;

namespace Embermoor.Battle.Actors.Enemies;

/// <summary>It ran into something.</summary>
/// <param name="Normal">Along the nearer of the two axes of the ground.</param>
public readonly record struct EnemyBounce(Vector3 Normal)
{
    /// <summary>The nearest way along an axis.</summary>
    public static Vector3 Round(Vector3 normal) => MathF.Abs(normal.X) > MathF.Abs(normal.Z)
        ? new Vector3(normal.X < 0 ? -1 : 1, 0, 0)
        : new Vector3(0, 0, normal.Z < 0 ? -1 : 1);
}
