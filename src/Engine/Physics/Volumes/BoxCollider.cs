using System.Numerics;

namespace Embermoor.Engine;

/// <summary>A box that rotates about the vertical axis only. On a moving body it collides with walls as its inscribed circle.</summary>
public sealed class BoxCollider : Collider
{
    public Vector3 Size { get; set => Change(ref field, value); } = Vector3.One;

    internal override Volume Measure()
    {
        var half = Size * Transform.Scale / 2;
        var volume = Volume.Ball(Transform.ToWorld(Offset + new Vector3(0, Size.Y / 2, 0)), 0);
        volume.Low -= half.Y;
        volume.High += half.Y;
        volume.Half = new Vector2(half.X, half.Z);
        ref readonly var world = ref Transform.World;
        // Where x and z point on the ground; one of the two is left even when the object lies on its side.
        var facing = new Vector2(world.M33 + world.M11, world.M31 - world.M13);
        var length = facing.Length();
        if (length > 1e-5f)
            (volume.Cos, volume.Sin) = (facing.X / length, facing.Y / length);
        return volume;
    }
}
