using System.Numerics;
using Embermoor.Engine;

namespace Engine.Tests.Effects;

public sealed class TrailTests
{
    [Fact]
    public void A_trail_follows_a_flight_but_not_a_journey()
    {
        using var host = new HeadlessHost();
        var comet = new SceneObject("Comet");
        var trail = comet.Add<Trail>();

        Assert.Equal(0, QuadsAfterMove(0));
        Assert.Equal(1, QuadsAfterMove(0.5f));
        Assert.Equal(2, QuadsAfterMove(0.5f));
        Assert.Equal(0, QuadsAfterMove(30));
        Assert.Equal(1, QuadsAfterMove(0.5f));

        int QuadsAfterMove(float distance)
        {
            comet.Transform.Position += distance * Vector3.UnitX;
            host.RunFrames(1);
            var quads = new QuadBatch();
            ((IWorldQuads)trail).Emit(quads, new ViewPoint(new Vector3(0, 16, 0), Vector3.UnitX, Vector3.UnitZ, -Vector3.UnitY));
            return quads.Count;
        }
    }
}
