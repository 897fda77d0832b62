using System.Numerics;

namespace Embermoor.Engine;

/// <summary>A profile revolved around the vertical axis: hats, skirts, collars, bottles.</summary>
public sealed class Lathe : Shape
{
    /// <summary>Radius and height of each point, from the bottom to the top. Sharp bends stay sharp.</summary>
    public List<Vector2> Profile { get; set; } = [];

    public int Sides { get; set; } = 12;

    /// <summary>Size from front to back compared with the width.</summary>
    public float Depth { get; set; } = 1;

    /// <summary>How far a rim bends up at the left and the right, like that of a hat.</summary>
    public float Curl { get; set; }

    /// <summary>How high the waves of a hem are, and how many.</summary>
    public float Ripple { get; set; }
    public int Waves { get; set; } = 5;

    internal override void Form(MeshBuilder mesh)
    {
        for (var i = 0; i < Profile.Count - 1; i++)
        {
            Vector2 low = Blend(i, i - 1), high = Blend(i, i + 1);
            for (var s = 0; s < Sides; s++)
                mesh.Quad(Point(i, low, s), Point(i, low, s + 1), Point(i + 1, high, s + 1), Point(i + 1, high, s));
        }
    }

    private Corner Point(int point, Vector2 normal, int side)
    {
        var a = side % Sides * MathF.Tau / Sides;
        float s = MathF.Sin(a), c = MathF.Cos(a), r = Profile[point].X;
        var y = Profile[point].Y + r * (Curl * s * s + Ripple * MathF.Sin(a * Waves));
        return new Corner(
            new Vector3(s * r, y, c * r * Depth), Vector3.Normalize(new Vector3(s * normal.X, normal.Y, c * normal.X / Depth)));
    }

    private Vector2 Normal(int strip)
    {
        var d = Profile[strip + 1] - Profile[strip];
        return Vector2.Normalize(new Vector2(d.Y, -d.X));
    }

    private Vector2 Blend(int strip, int neighbour)
    {
        var normal = Normal(strip);
        if (neighbour < 0 || neighbour > Profile.Count - 2 || Vector2.Dot(normal, Normal(neighbour)) < 0.55f)
            return normal;

        // Added in one order from both sides, or rounding would part corners that belong together.
        return Vector2.Normalize(Normal(Math.Min(strip, neighbour)) + Normal(Math.Max(strip, neighbour)));
    }
}
