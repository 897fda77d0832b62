using System.Numerics;

namespace Embermoor.Engine;

/// <summary>A ball or an egg.</summary>
public sealed class Ball : Shape
{
    public Vector3 Size { get; set; } = Vector3.One;

    /// <summary>Corners around it; small ones do with 6.</summary>
    public int Sides { get; set; } = 10;

    internal override void Form(MeshBuilder mesh)
    {
        var rings = Math.Max(4, Sides * 6 / 10);
        for (var i = 0; i < rings; i++)
            for (var j = 0; j < Sides; j++)
                mesh.Quad(At(i, j), At(i + 1, j), At(i + 1, j + 1), At(i, j + 1));

        Corner At(int ring, int side)
        {
            float a = ring * MathF.PI / rings, b = side % Sides * MathF.Tau / Sides;
            var way = ring == 0 ? Vector3.UnitY : ring == rings ? -Vector3.UnitY
                : new Vector3(MathF.Sin(a) * MathF.Sin(b), MathF.Cos(a), MathF.Sin(a) * MathF.Cos(b));
            return new Corner(way * Size / 2, Vector3.Normalize(way / Size));
        }
    }
}
