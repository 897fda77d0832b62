using System.Numerics;

namespace Embermoor.Engine;

/// <summary>A pitched roof of overlapping, slightly uneven shingles, with its ridge along x.</summary>
public sealed class Shingles : Shape
{
    /// <summary>Width along the ridge, rise, and depth over both sides.</summary>
    public Vector3 Size { get; set; } = Vector3.One;

    public int Rows { get; set; } = 6;
    public int Seed { get; set; } = 1;

    internal override void Form(MeshBuilder mesh)
    {
        var random = new Random(Seed);
        var columns = Math.Max(1, (int)(Size.X / 0.42f));
        float width = Size.X / columns, slope = MathF.Atan2(Size.Y, Size.Z / 2) * 180 / MathF.PI;
        var length = MathF.Sqrt(Size.Y * Size.Y + Size.Z * Size.Z / 4) / Rows * 1.32f;
        for (var side = 0; side < 2; side++)
        {
            for (var row = 0; row < Rows; row++)
            {
                for (var column = 0; column < columns; column++)
                {
                    var height = (row + 0.5f) / Rows;
                    var x = (column + 0.38f + row % 2 * 0.25f) * width - Size.X / 2;
                    var matrix = MeshBuilder.Rotation(new Vector3(slope + 5, 0, random.NextSingle() * 4 - 2))
                        * Matrix4x4.CreateTranslation(x, Size.Y * height + 0.05f, Size.Z / 2 * (1 - height))
                        * Matrix4x4.CreateRotationY(side * MathF.PI);
                    mesh.Add(new Shingle(new Vector3(width * 0.48f, 0.045f, length / 2)), matrix, 0.8f + 0.34f * random.NextSingle());
                }
            }
        }

        var ridge = new Vector3(Size.X / 2 + 0.1f, Size.Y + 0.08f, 0);
        mesh.Add(new Tube { From = ridge * new Vector3(-1, 1, 1), To = ridge, Radius = 0.11f, Sides = 6 }, value: 0.6f);
    }

    /// <summary>Only the sides that can be seen.</summary>
    private sealed class Shingle(Vector3 half) : Shape
    {
        internal override void Form(MeshBuilder mesh)
        {
            Vector3 a = At(-1, 1, -1), b = At(-1, 1, 1), c = At(1, 1, 1), d = At(1, 1, -1);
            Vector3 low = At(-1, -1, 1), right = At(1, -1, 1);
            Side(a, b, c, d);
            Side(b, low, right, c);
            mesh.Facet(a, At(-1, -1, -1), low);
            mesh.Facet(a, low, b);
            mesh.Facet(d, c, right);
            mesh.Facet(d, right, At(1, -1, -1));

            void Side(Vector3 p, Vector3 q, Vector3 r, Vector3 s)
            {
                mesh.Facet(p, q, r);
                mesh.Facet(p, r, s);
            }

            Vector3 At(int x, int y, int z) => half * new Vector3(x, y, z);
        }
    }
}
