using System.Numerics;

namespace Embermoor.Engine;

/// <summary>
/// A camera's view and projection. The only place that converts our left-handed world to the GPU's convention, with z toward the viewer and
/// depths from -1 to 1.
/// </summary>
internal readonly struct View
{
    public readonly ViewPoint Point;

    /// <summary>From world space to clip space.</summary>
    public readonly Matrix4x4 Clip;

    /// <summary>Half the width and height that the view has at a distance of 1, or everywhere when it is orthographic.</summary>
    public readonly Vector2 HalfSize;

    public readonly bool IsOrthographic;

    private readonly Vector4 _left, _right, _bottom, _top;

    public View(Camera camera, Vector3 eye, Quaternion rotation, float screenWidth)
    {
        var aspect = screenWidth * camera.Area.Z / (Screen.Height * camera.Area.W);
        var height = camera.Orthographic ? camera.Size
            : MathF.Tan(camera.FieldOfView * MathF.PI / 360) * (camera.FullSize > 0 ? camera.Size / camera.FullSize : 1);
        this = new View(eye, rotation, new Vector2(height * aspect, height), camera.Near, camera.Far, camera.Orthographic);
    }

    public View(Vector3 eye, Quaternion rotation, Vector2 halfSize, float near, float far, bool orthographic)
    {
        Point = new ViewPoint(eye, Vector3.Transform(Vector3.UnitX, rotation), Vector3.Transform(Vector3.UnitY, rotation),
            Vector3.Transform(Vector3.UnitZ, rotation), orthographic);
        HalfSize = halfSize;
        IsOrthographic = orthographic;
        Vector3 r = Point.Right, u = Point.Up, f = Point.Forward;
        var toEye = new Matrix4x4(
            r.X, u.X, f.X, 0,
            r.Y, u.Y, f.Y, 0,
            r.Z, u.Z, f.Z, 0,
            -Vector3.Dot(r, eye), -Vector3.Dot(u, eye), -Vector3.Dot(f, eye), 1);
        var depth = far - near;
        Clip = toEye * (orthographic
            ? new Matrix4x4(1 / halfSize.X, 0, 0, 0, 0, 1 / halfSize.Y, 0, 0, 0, 0, 2 / depth, 0, 0, 0, -(far + near) / depth, 1)
            : new Matrix4x4(
                1 / halfSize.X, 0, 0, 0, 0, 1 / halfSize.Y, 0, 0, 0, 0, (far + near) / depth, 1, 0, 0, -2 * far * near / depth, 0));

        Vector4 x = new(Clip.M11, Clip.M21, Clip.M31, Clip.M41), y = new(Clip.M12, Clip.M22, Clip.M32, Clip.M42),
            w = new(Clip.M14, Clip.M24, Clip.M34, Clip.M44);
        (_left, _right, _bottom, _top) = (Plane(w + x), Plane(w - x), Plane(w + y), Plane(w - y));
    }

    /// <summary>The focus: where the centre of the view meets the ground, or a nearby point in the air.</summary>
    public Vector3 Focus
    {
        get
        {
            var distance = Point.Forward.Y < -0.05f ? -Point.Eye.Y / Point.Forward.Y : 0;
            return Point.Eye + Point.Forward * (distance is > 0 and < 60 ? distance : 10);
        }
    }

    /// <summary>How much more a wide window sees to both sides: 1 up to 16:9.</summary>
    public float Widening => MathF.Max(1, HalfSize.X / HalfSize.Y / (16 / 9f));

    /// <summary>Whether a sphere is inside the frustum, ignoring the far plane.</summary>
    public bool Sees(Vector3 centre, float radius)
    {
        var p = new Vector4(centre, 1);
        return Vector4.Dot(_left, p) > -radius && Vector4.Dot(_right, p) > -radius
            && Vector4.Dot(_bottom, p) > -radius && Vector4.Dot(_top, p) > -radius;
    }

    private static Vector4 Plane(Vector4 plane) => plane / new Vector3(plane.X, plane.Y, plane.Z).Length();
}
