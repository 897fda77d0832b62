using System.Numerics;

namespace Embermoor.Engine;

/// <summary>A flat outline with some thickness and a bevelled, lighter rim: ears, capes, blades, leaves, signs.</summary>
public class Slab : Shape
{
    private const float RimValue = 1.12f;

    /// <summary>Points x and y, counter-clockwise as drawn on paper. Every one must be seen from the middle.</summary>
    public List<Vector2> Outline { get; set; } = [];

    public float Thickness { get; set; } = 0.05f;
    public float Bevel { get; set; } = 0.02f;

    /// <summary>Colour of the side that looks along -z, if it differs.</summary>
    public Paint Back { get; set; }

    internal override void Form(MeshBuilder mesh) => Form(mesh, Outline);

    private protected void Form(MeshBuilder mesh, List<Vector2> outline)
    {
        var centre = outline.Aggregate(Vector2.Zero, (sum, p) => sum + p) / outline.Count;
        float half = Thickness / 2, edge = MathF.Max(0, half - Bevel * 0.6f);
        for (var a = 0; a < outline.Count; a++)
        {
            var b = (a + 1) % outline.Count;
            mesh.Triangle(Face(centre, 1), Face(Inner(a), 1), Face(Inner(b), 1));
            mesh.Quad(Face(Inner(a), 1), Rim(a, 1), Rim(b, 1), Face(Inner(b), 1));
            mesh.Quad(Rim(a, 1), Rim(a, -1), Rim(b, -1), Rim(b, 1));
        }

        if (Back.Name != null)
            mesh.Use(Back, Glow);
        for (var a = 0; a < outline.Count; a++)
        {
            var b = (a + 1) % outline.Count;
            mesh.Triangle(Face(centre, -1), Face(Inner(b), -1), Face(Inner(a), -1));
            mesh.Quad(Rim(a, -1), Face(Inner(a), -1), Face(Inner(b), -1), Rim(b, -1));
        }

        Vector2 Inner(int i)
        {
            var offset = outline[i] - centre;
            return centre + offset * MathF.Max(0.1f, 1 - Bevel / offset.Length());
        }

        Corner Face(Vector2 p, int side) => new(new Vector3(p, half * side), new Vector3(0, 0, side));

        Corner Rim(int i, int side)
        {
            Vector2 last = outline[(i + outline.Count - 1) % outline.Count], next = outline[(i + 1) % outline.Count];
            var along = Vector2.Normalize(next - outline[i]) + Vector2.Normalize(outline[i] - last);
            return new Corner(
                new Vector3(outline[i], edge * side), Vector3.Normalize(new Vector3(along.Y, -along.X, 0.4f * side)), RimValue);
        }
    }
}
