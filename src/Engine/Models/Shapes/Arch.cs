using System.Numerics;

namespace Embermoor.Engine;

/// <summary>A slab with a straight foot and a round top: gravestones, doors, windows.</summary>
public sealed class Arch : Slab
{
    public float Width { get; set; } = 1;
    public float Height { get; set; } = 1;

    internal override void Form(MeshBuilder mesh)
    {
        const int steps = 6;
        var r = Width / 2;
        var outline = new List<Vector2> { new(-r, 0), new(r, 0) };
        for (var i = 0; i <= steps; i++)
        {
            var (s, c) = MathF.SinCos(i * MathF.PI / steps);
            outline.Add(new Vector2(c * r, Height - r + s * r));
        }

        Form(mesh, outline);
    }
}
