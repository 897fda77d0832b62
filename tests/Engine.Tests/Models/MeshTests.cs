using System.Numerics;

namespace Embermoor.Engine.Tests.Models;

public class MeshTests
{
    public static TheoryData<Shape> Shapes =>
    [
        new Box { Round = 0 }, new Box { Round = 0.05f }, new Box { Round = 0.2f, Taper = 1.2f }, new Ball(), new Rock(),
        new Lathe { Profile = [new(0, 0), new(0.5f, 0.2f), new(0, 1)] }, new Tube(), new Tube { Radius = 0.05f, EndRadius = 0 },
        new Arch(), new Slab { Outline = [new(-1, -1), new(1, -1), new(0, 1)], Thickness = 0.2f },
    ];

    [Theory]
    [MemberData(nameof(Shapes))]
    public void Every_side_of_a_shape_can_be_seen_from_outside(Shape shape)
    {
        shape.Colour = "#FFFFFF";
        shape.Turn = new Vector3(20, 30, 40);
        shape.At = new Vector3(3, 0, 0);
        shape.Mirror = true;
        var mesh = new Mesh { Shapes = [shape] }.Data;

        for (var i = 0; i < mesh.Indices.Length; i += 3)
        {
            Vector3 a = At(i), b = At(i + 1), c = At(i + 2);
            // x right, y up, z away is a left-handed world: there the product points inward for counter-clockwise corners.
            var outward = Vector3.Cross(c - a, b - a);
            Assert.True(Vector3.Dot(outward, mesh.Normals[mesh.Indices[i]]) > 0, $"triangle {i / 3} looks inward");
            Assert.True(Vector3.Dot(outward, a - Middle(a)) > -1e-4f, $"triangle {i / 3} has its normal inside");
        }

        Vector3 At(int i) => mesh.Positions[mesh.Indices[i]];

        // Of the shape itself or of its mirror image.
        Vector3 Middle(Vector3 p)
        {
            var half = mesh.Positions.Where(q => q.X > 0 == p.X > 0).ToList();
            return half.Aggregate(Vector3.Zero, (sum, q) => sum + q) / half.Count;
        }
    }
}
