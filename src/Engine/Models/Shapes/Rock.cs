using System.Numerics;

namespace Embermoor.Engine;

/// <summary>A boulder with flat facets.</summary>
public sealed class Rock : Shape
{
    public Vector3 Size { get; set; } = Vector3.One;
    public int Sides { get; set; } = 7;

    /// <summary>How uneven it is.</summary>
    public float Rough { get; set; } = 0.22f;

    /// <summary>Each seed gives a different boulder.</summary>
    public int Seed { get; set; } = 1;

    internal override void Form(MeshBuilder mesh)
    {
        var random = new Random(Seed + mesh.Copy * 101);
        var rings = Sides < 7 ? 3 : 4;
        var points = new Vector3[rings + 1, Sides];
        for (var i = 0; i <= rings; i++)
        {
            for (var j = 0; j < Sides; j++)
            {
                float a = i * MathF.PI / rings, b = (j + i % 2 * 0.5f) * MathF.Tau / Sides, k = 1 - Rough * random.NextSingle();
                points[i, j] = Size / 2 * (i == 0 || i == rings
                    ? new Vector3(0, i == 0 ? 1 : -1, 0)
                    : new Vector3(MathF.Sin(a) * MathF.Sin(b), MathF.Cos(a) * 1.1f, MathF.Sin(a) * MathF.Cos(b)) * k);
            }
        }

        for (var i = 0; i < rings; i++)
        {
            for (var j = 0; j < Sides; j++)
            {
                var next = (j + 1) % Sides;
                var value = 0.93f + random.NextSingle() * 0.14f;
                Vector3 a = points[i, j], b = points[i + 1, j], c = points[i + 1, next], d = points[i, next];
                var even = i % 2 == 0;
                mesh.Facet(a, b, even ? c : d, value);
                mesh.Facet(even ? a : b, c, d, value);
            }
        }
    }
}
