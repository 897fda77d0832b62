using System.Numerics;

namespace Embermoor.Engine;

/// <summary>An upright capsule.</summary>
public sealed class CapsuleCollider : Collider
{
    public float Radius { get; set => Change(ref field, value); } = 0.5f;

    /// <summary>From end to end.</summary>
    public float Height { get; set => Change(ref field, value); } = 2;

    internal override Volume Measure()
    {
        var scale = Transform.Scale;
        var volume = Volume.Ball(Transform.ToWorld(Offset + new Vector3(0, Height / 2, 0)), Radius * MathF.Max(scale.X, scale.Z));
        var straight = MathF.Max(0, Height * scale.Y / 2 - volume.Margin);
        volume.Low -= straight;
        volume.High += straight;
        return volume;
    }
}
