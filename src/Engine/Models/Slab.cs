using System.Numerics;

namespace Embermoor.Engine;

/// <summary>A flat outline with some thickness and a bevelled rim: ears, capes, blades, leaves, signs.</summary>
public class Slab : Shape
{
    /// <summary>Points x and y, counter-clockwise as drawn on paper. Every one must be seen from the middle.</summary>
    public List<Vector2> Outline { get; set; } = [];

    public float Thickness { get; set; } = 0.05f;
    public float Bevel { get; set; } = 0.02f;

    /// <summary>Colour of the far side, if it differs.</summary>
    public Paint Back { get; set; }

    internal override void Form(MeshBuilder mesh) => Form(mesh, Outline);

    private protected void Form(MeshBuilder mesh, List<Vector2> outline)
    {
        var middle = outline.Aggregate(Vector2.Zero, (sum, p) => sum + p) / outline.Count;
        float half = Thickness / 2, edge = MathF.Max(0, half - Bevel * 0.6f);
        for (var i = 0; i < outline.Count; i++)
        {
            int a = i, b = (i + 1) % outline.Count;
            mesh.Triangle(Face(middle, half), Face(Inner(a), half), Face(Inner(b), half));
            mesh.Quad(Face(Inner(a), half), Rim(a, edge, 1.12f), Rim(b, edge, 1.12f), Face(Inner(b), half));
            mesh.Quad(Rim(a, edge, 1.12f), Rim(a, -edge, 0.9f), Rim(b, -edge, 0.9f), Rim(b, edge, 1.12f));
        }
        if (Back.Name != null)
            mesh.Use(Back, Glow);
        for (var i = 0; i < outline.Count; i++)
        {
            int a = i, b = (i + 1) % outline.Count;
            mesh.Triangle(Face(middle, -half), Face(Inner(b), -half), Face(Inner(a), -half));
            mesh.Quad(Rim(a, -edge, 0.9f), Face(Inner(a), -half), Face(Inner(b), -half), Rim(b, -edge, 0.9f));
        }

        Vector2 Inner(int i)
        {
            var way = outline[i] - middle;
            return middle + way * MathF.Max(0.1f, 1 - Bevel / way.Length());
        }

        Corner Face(Vector2 p, float z) => new(new Vector3(p, z), z > 0 ? Vector3.UnitZ : -Vector3.UnitZ);

        Corner Rim(int i, float z, float value)
        {
            var along = Vector2.Normalize(outline[(i + 1) % outline.Count] - outline[i])
                + Vector2.Normalize(outline[i] - outline[(i + outline.Count - 1) % outline.Count]);
            var normal = new Vector3(along.Y, -along.X, value > 1 ? 0.4f : -0.4f);
            return new Corner(new Vector3(outline[i], z), Vector3.Normalize(normal), value);
        }
    }
}
