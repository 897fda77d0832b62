namespace Embermoor.Engine;

public sealed class SphereCollider : Collider
{
    public float Radius { get; set => Change(ref field, value); } = 0.5f;

    internal override Volume Measure()
    {
        var scale = Transform.Scale;
        return Volume.Ball(Transform.ToWorld(Offset), Radius * MathF.Max(scale.X, MathF.Max(scale.Y, scale.Z)));
    }
}
