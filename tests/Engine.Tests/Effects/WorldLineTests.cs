using System.Numerics;
using Embermoor.Engine;

namespace Engine.Tests.Effects;

public sealed class WorldLineTests
{
    [Fact]
    public void A_line_on_the_ground_keeps_its_width_where_it_bounces()
    {
        using var host = new HeadlessHost();
        var line = new WorldLine { Width = 1, OnGround = true };
        line.SetPoints(Vector3.Zero, new Vector3(0, 0, 10), new Vector3(2, 0, 0));
        var quads = new QuadBatch();

        ((IWorldQuads)line).Emit(quads, new ViewPoint(new Vector3(0, 16, 0), Vector3.UnitX, Vector3.UnitZ, -Vector3.UnitY));

        Assert.Equal(2, quads.Count);
        for (var i = 0; i < quads.Count; i++)
        {
            var across = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, line.Points[i + 1] - line.Points[i]));
            foreach (var corner in quads.Corners.Slice(i * 4, 4))
                Assert.Equal(0.5f, MathF.Abs(Vector3.Dot(corner.Position - line.Points[i], across)), 0.001f);
        }
    }
}
