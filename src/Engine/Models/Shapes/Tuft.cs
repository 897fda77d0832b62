using System.Numerics;

namespace Embermoor.Engine;

/// <summary>Blades of grass that lean outward. Lit as if they lay on the ground, so that they blend with it.</summary>
public sealed class Tuft : Shape
{
    /// <summary>Blades have any colour between the shape's own and this one.</summary>
    public Paint Tip { get; set; } = "#FFFFFF";

    public int Blades { get; set; } = 7;
    public float Height { get; set; } = 0.4f;
    public int Seed { get; set; } = 1;

    internal override void Form(MeshBuilder mesh)
    {
        var random = new Random(Seed);
        for (var i = 0; i < Blades; i++)
        {
            var (s, c) = MathF.SinCos(i * MathF.Tau / Blades + random.NextSingle());
            var direction = new Vector3(s, 0, c);
            var foot = direction * (0.05f + random.NextSingle() * 0.14f);
            var height = Height * (0.65f + random.NextSingle() * 0.5f);
            mesh.Use(Colour, Tip, random.NextSingle());
            Corner a = Blade(foot - new Vector3(0.05f, 0, 0)), b = Blade(foot + new Vector3(0.05f, 0, 0));
            var top = Blade(foot + direction * height * 0.45f + new Vector3(0, height, 0));
            mesh.Triangle(a, b, top);
            mesh.Triangle(b, a, top);
        }

        static Corner Blade(Vector3 p) => new(p, Vector3.UnitY);
    }
}
