using System.Numerics;

namespace Embermoor.Engine;

/// <summary>A fir of jagged tiers, lighter towards the tip.</summary>
public sealed class Pine : Shape
{
    public Paint Tip { get; set; } = "#FFFFFF";
    public Paint Trunk { get; set; } = "#5A4038";
    public int Seed { get; set; } = 1;

    internal override void Form(MeshBuilder mesh)
    {
        const int tiers = 5, points = 9;
        var random = new Random(Seed);
        for (var tier = 0; tier < tiers; tier++)
        {
            float f = tier / (tiers - 1f), foot = 0.75f + tier * 0.72f, radius = 1.55f * (1 - f * 0.72f);
            var top = new Vector3(0, foot + 1.25f - f * 0.25f, 0);
            var rim = new Vector3[points * 2];
            for (var i = 0; i < rim.Length; i++)
            {
                var (s, c) = MathF.SinCos((i + tier) * MathF.PI / points);
                var r = radius * (i % 2 == 0 ? 0.9f + 0.2f * random.NextSingle() : 0.66f);
                rim[i] = new Vector3(s * r, foot + (i % 2 == 0 ? -0.18f : 0.06f), c * r);
            }

            mesh.Use(Colour, Tip, f);
            for (var i = 0; i < rim.Length; i++)
            {
                Vector3 a = rim[i], b = rim[(i + 1) % rim.Length];
                mesh.Facet(a, b, top, i % 2 == 0 ? 1.08f : 0.94f);
                mesh.Triangle(Under(b), Under(a), Under(new Vector3(0, foot + 0.1f, 0)));
            }
        }

        mesh.Use(Trunk);
        mesh.Add(new Tube { To = new Vector3(0, 1.4f, 0), Radius = 0.26f, EndRadius = 0.16f });

        static Corner Under(Vector3 p) => new(p, -Vector3.UnitY, 0.55f);
    }
}
