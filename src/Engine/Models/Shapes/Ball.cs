using System.Numerics;

namespace Embermoor.Engine;

/// <summary>A sphere or an ellipsoid.</summary>
public sealed class Ball : Shape
{
    public Vector3 Size { get; set; } = Vector3.One;

    /// <summary>The number of segments around it; 6 is enough for small ones.</summary>
    public int Sides { get; set; } = 10;

    internal override void Form(MeshBuilder mesh)
    {
        var rings = Math.Max(4, Sides * 6 / 10);
        for (var i = 0; i < rings; i++)
        {
            for (var j = 0; j < Sides; j++)
                mesh.Quad(At(i, j), At(i + 1, j), At(i + 1, j + 1), At(i, j + 1));
        }

        Corner At(int ring, int side)
        {
            float a = ring * MathF.PI / rings, b = side % Sides * MathF.Tau / Sides;
            var direction = ring == 0 ? Vector3.UnitY : ring == rings ? -Vector3.UnitY
                : new Vector3(MathF.Sin(a) * MathF.Sin(b), MathF.Cos(a), MathF.Sin(a) * MathF.Cos(b));
            return new Corner(direction * Size / 2, Vector3.Normalize(direction / Size));
        }
    }
}
