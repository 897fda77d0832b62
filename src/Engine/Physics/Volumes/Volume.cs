using System.Numerics;

namespace Embermoor.Engine;

/// <summary>
/// A collider's shape in world space: an upright core (a segment or a rotated box) with a rounded margin. Capsules and spheres are segments
/// with a margin, boxes have none. In ground-plane vectors y stands for z.
/// </summary>
internal struct Volume
{
    public Vector2 Centre, Half;
    public float Low, High, Margin;

    /// <summary>Sine and cosine of the yaw.</summary>
    public float Sin, Cos;

    /// <summary>Cached from the collider for speed: its order, and whether it moves with a body.</summary>
    public int Order;
    public bool IsBody;

    public static Volume Ball(Vector3 centre, float radius) => new()
    {
        Centre = new Vector2(centre.X, centre.Z),
        Low = centre.Y,
        High = centre.Y,
        Margin = radius,
        Cos = 1,
    };

    public readonly bool IsBox => Half != Vector2.Zero;
    public readonly float Bottom => Low - Margin;
    public readonly float Top => High + Margin;

    /// <summary>The extents of its axis-aligned bounds on the ground plane.</summary>
    public readonly Vector2 Reach => new(
        MathF.Abs(Cos) * Half.X + MathF.Abs(Sin) * Half.Y + Margin,
        MathF.Abs(Sin) * Half.X + MathF.Abs(Cos) * Half.Y + Margin);

    public readonly Vector2 ToOwn(Vector2 v) => new(Cos * v.X - Sin * v.Y, Sin * v.X + Cos * v.Y);
    public readonly Vector2 ToWorld(Vector2 v) => new(Cos * v.X + Sin * v.Y, Cos * v.Y - Sin * v.X);

    public readonly bool Overlaps(in Volume other)
    {
        var above = MathF.Max(0, MathF.Max(Low - other.High, other.Low - High));
        var reach = Margin + other.Margin;
        if (above > reach)
            return false;

        float aside;
        if (!IsBox)
            aside = other.SquaredDistance(Centre);
        else if (!other.IsBox)
            aside = SquaredDistance(other.Centre);
        else
            return OverlapsOnLocalAxes(other) && other.OverlapsOnLocalAxes(this);

        return aside + above * above <= reach * reach;
    }

    /// <summary>From a point on the ground to the core.</summary>
    private readonly float SquaredDistance(Vector2 point)
    {
        var offset = point - Centre;
        if (IsBox)
        {
            offset = ToOwn(offset);
            offset -= Vector2.Clamp(offset, -Half, Half);
        }

        return offset.LengthSquared();
    }

    private readonly bool OverlapsOnLocalAxes(in Volume other)
    {
        var offset = Vector2.Abs(ToOwn(other.Centre - Centre));
        var (sin, cos) = (MathF.Abs(Sin * other.Cos - Cos * other.Sin), MathF.Abs(Cos * other.Cos + Sin * other.Sin));
        return offset.X <= Half.X + cos * other.Half.X + sin * other.Half.Y
            && offset.Y <= Half.Y + sin * other.Half.X + cos * other.Half.Y;
    }

    /// <summary>The penetration depth of a circle on the ground, and the direction out. 0 or less when they are apart.</summary>
    public readonly float Depth(Vector2 disc, float radius, out Vector2 normal)
    {
        var own = ToOwn(disc - Centre);
        var outside = own - Vector2.Clamp(own, -Half, Half);
        var squared = outside.LengthSquared();
        var reach = radius + Margin;
        normal = default;
        if (squared >= reach * reach)
            return 0;

        if (squared > 1e-10f)
        {
            var distance = MathF.Sqrt(squared);
            normal = ToWorld(outside / distance);
            return reach - distance;
        }
        // The centre is inside: push out through the nearest side.
        var inside = Half - Vector2.Abs(own);
        var byX = inside.X < inside.Y;
        normal = ToWorld(byX ? new Vector2(own.X < 0 ? -1 : 1, 0) : new Vector2(0, own.Y < 0 ? -1 : 1));
        return reach + (byX ? inside.X : inside.Y);
    }
}
