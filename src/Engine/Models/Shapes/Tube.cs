using System.Numerics;

namespace Embermoor.Engine;

/// <summary>A limb, a branch or a barrel between two points, with rounded ends.</summary>
public sealed class Tube : Shape
{
    public Vector3 From { get; set; }
    public Vector3 To { get; set; } = Vector3.UnitY;
    public float Radius { get; set; } = 0.1f;

    /// <summary>Left out, the tube is equally thick everywhere.</summary>
    public float EndRadius { get; set; } = -1;

    public int Sides { get; set; } = 7;

    internal override void Form(MeshBuilder mesh)
    {
        var length = Vector3.Distance(From, To);
        var end = MathF.Max(EndRadius < 0 ? Radius : EndRadius, 0.001f);
        var thin = Radius < 0.075f || Sides < 6;
        var body = new Lathe
        {
            Sides = thin ? Math.Min(Sides, 5) : Sides,
            Profile = thin
                ? [new(Radius, 0), new(end, length), new(0, length + end * 0.3f)]
                : [new(0, Radius * -0.35f), new(Radius * 0.75f, Radius * -0.2f), new(Radius, 0),
                    new(end, length), new(end * 0.7f, length + end * 0.25f), new(0, length + end * 0.35f)],
        };
        mesh.Add(body, Along(From, To));
    }

    /// <summary>Aligns the vertical axis with the direction from one point to another.</summary>
    private static Matrix4x4 Along(Vector3 from, Vector3 to)
    {
        var up = Vector3.Normalize(to - from);
        var side = Vector3.Normalize(Vector3.Cross(MathF.Abs(up.Y) < 0.9f ? Vector3.UnitY : Vector3.UnitX, up));
        var front = Vector3.Cross(side, up);
        return new Matrix4x4(side.X, side.Y, side.Z, 0, up.X, up.Y, up.Z, 0, front.X, front.Y, front.Z, 0, from.X, from.Y, from.Z, 1);
    }
}
