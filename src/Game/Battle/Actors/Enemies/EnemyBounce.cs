using System.Numerics;

namespace Embermoor.Battle.Actors.Enemies;

/// <summary>A wall that an enemy has run into and will bounce off.</summary>
/// <param name="Normal">The wall's normal, rounded to the nearest direction along the x or the z axis.</param>
public readonly record struct EnemyBounce(Vector3 Normal)
{
    /// <summary>Rounds a normal to the nearest direction along the x or the z axis.</summary>
    public static Vector3 Round(Vector3 normal) => MathF.Abs(normal.X) > MathF.Abs(normal.Z)
        ? new Vector3(normal.X < 0 ? -1 : 1, 0, 0)
        : new Vector3(0, 0, normal.Z < 0 ? -1 : 1);
}
