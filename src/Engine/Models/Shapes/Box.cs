using System.Numerics;

namespace Embermoor.Engine;

/// <summary>A box with rounded edges.</summary>
public sealed class Box : Shape
{
    public Vector3 Size { get; set; } = Vector3.One;

    /// <summary>Radius of the edges. Up to 0.03 they stay sharp, since nobody could tell.</summary>
    public float Round { get; set; } = 0.05f;

    /// <summary>Width of the top compared with the bottom.</summary>
    public float Taper { get; set; } = 1;

    internal override void Form(MeshBuilder mesh)
    {
        var half = Size / 2;
        var round = MathF.Min(Round, MathF.Min(half.X, MathF.Min(half.Y, half.Z)) * 0.999f);
        if (round < 0.1f)
        {
            Bevelled(mesh, half, round <= 0.03f ? 0 : round * 0.8f);
            return;
        }

        for (var axis = 0; axis < 3; axis++)
        {
            for (var side = -1; side <= 1; side += 2)
                Rounded(mesh, half, round, axis, side);
        }
    }

    /// <summary>One side as three by three patches, the outer ones bent over the edge.</summary>
    private void Rounded(MeshBuilder mesh, Vector3 half, float round, int axis, int side)
    {
        int u = (axis + 1) % 3, v = (axis + 2) % 3;
        for (var i = 0; i < 3; i++)
        {
            for (var j = 0; j < 3; j++)
                Quad(mesh, side > 0, At(i, j), At(i + 1, j), At(i + 1, j + 1), At(i, j + 1));
        }

        Corner At(int i, int j)
        {
            var p = Vector3.Zero;
            (p[axis], p[u], p[v]) = (half[axis] * side, Step(half[u], i), Step(half[v], j));
            var core = Vector3.Clamp(p, new Vector3(round) - half, half - new Vector3(round));
            var normal = Vector3.Normalize(p - core);
            return new Corner(Tapered(core + normal * round), normal);
        }

        float Step(float h, int i) => (i < 2 ? -1 : 1) * (i is 0 or 3 ? h : h - round);
    }

    /// <summary>Three corners where a sharp box has one, each with the normal of its side: looks round and costs no more.</summary>
    private void Bevelled(MeshBuilder mesh, Vector3 half, float round)
    {
        for (var axis = 0; axis < 3; axis++)
        {
            var next = (axis + 1) % 3;
            for (var i = -1; i <= 1; i += 2)
            {
                Quad(mesh, i > 0, At(axis, i, -1, -1), At(axis, i, 1, -1), At(axis, i, 1, 1), At(axis, i, -1, 1));
                for (var j = -1; j <= 1; j += 2)
                    Quad(mesh, i * j > 0, At(axis, i, j, -1), At(next, j, -1, i), At(next, j, 1, i), At(axis, i, j, 1));
            }
        }

        for (var corner = 0; corner < 8; corner++)
        {
            int x = (corner & 1) * 2 - 1, y = (corner & 2) - 1, z = (corner & 4) / 2 - 1;
            Corner a = At(0, x, y, z), b = At(1, y, z, x), c = At(2, z, x, y);
            mesh.Triangle(a, x * y * z > 0 ? b : c, x * y * z > 0 ? c : b);
        }

        // A corner of the side that looks along an axis; the last two signs belong to the axes that follow in turn.
        Corner At(int axis, int side, int first, int second)
        {
            int u = (axis + 1) % 3, v = (axis + 2) % 3;
            Vector3 p = Vector3.Zero, normal = Vector3.Zero;
            normal[axis] = side;
            (p[axis], p[u], p[v]) = (half[axis] * side, (half[u] - round) * first, (half[v] - round) * second);
            return new Corner(Tapered(p), normal);
        }
    }

    private static void Quad(MeshBuilder mesh, bool outward, Corner a, Corner b, Corner c, Corner d)
    {
        if (outward)
            mesh.Quad(a, b, c, d);
        else
            mesh.Quad(d, c, b, a);
    }

    private Vector3 Tapered(Vector3 p)
    {
        var k = 1 + (Taper - 1) * (p.Y / Size.Y + 0.5f);
        return new Vector3(p.X * k, p.Y, p.Z * k);
    }
}
