using System.Numerics;
using Embermoor.Engine;

namespace Engine.Tests.Drawing;

public sealed class GroundTests
{
    [Theory]
    [InlineData(0, 0, false, "a clearing")]
    [InlineData(5.5f, 0, false, "its bank")]
    [InlineData(9, 0, true, "beyond the bank")]
    [InlineData(-3, 0, true, "a pool in a clearing")]
    [InlineData(0, 12, true, "under a bridge")]
    [InlineData(0, -12, false, "a causeway")]
    [InlineData(20, 20, false, "an island")]
    public void Water_floods_what_lies_beyond_the_clearings_and_leaves_room_for_paths(float x, float z, bool isWet, string place)
    {
        using var host = new HeadlessHost();
        var ground = new Ground
        {
            Clearings = [Patch(10, Vector2.Zero), Patch(3, new(0, 4), new(0, 20))],
            Patches = [Patch(3, new(0, -4), new(0, -20))],
            Liquid = new Liquid { Beyond = 1, Pools = [Patch(2, new Vector2(-3, 0))], Islands = [Patch(4, new Vector2(20, 20))] },
        };
        ground.Clearings[1].Deck = Content.Load<Template>("Boardwalk");
        new SceneObject("Land").Add(ground);

        Assert.True(isWet == ground.LiquidAt(new Vector2(x, z)) > 0, place);
    }

    [Fact]
    public void Weather_is_wherever_one_looks_but_only_over_its_own_ground()
    {
        using var host = new HeadlessHost();
        var land = new SceneObject("Land");
        land.Add<Ground>();
        var snow = new Particles { Tile = 30, Life = 9, Speed = 0, Bursts = [new Burst { Count = 100 }] };
        new SceneObject("Snow", land).Add(snow);
        host.RunFrames(2);
        var view = new ViewPoint(new Vector3(500, 16, -200), Vector3.UnitX, Vector3.UnitZ, -Vector3.UnitY);
        var quads = new QuadBatch();

        ((IWorldQuads)snow).Emit(quads, view);

        var across = quads.Corners.ToArray().Select(corner => corner.Position.X).ToList();
        Assert.InRange(across.Min(), 484, 490);
        Assert.InRange(across.Max(), 510, 516);

        new SceneObject("Dungeon").Add<Ground>();
        quads.Clear();
        ((IWorldQuads)snow).Emit(quads, view);
        Assert.Equal(0, quads.Count);
    }

    [Fact]
    public void A_place_is_as_open_as_its_best_clearing_makes_it()
    {
        using var host = new HeadlessHost();
        var ground = new SceneObject("Land").Add<Ground>();
        ground.Clearings = [Patch(3, new(-9, 4), new(0, 12), new(8, 9)), Patch(4, new Vector2(6, -6)), Patch(8, new Vector2(-7, -5))];
        (ground.Clearings[1].Depth, ground.Clearings[2].Depth) = (14, 3);

        for (var x = -20; x <= 20; x++)
        {
            for (var z = -20; z <= 20; z++)
                Assert.Equal(ground.Clearings.Max(patch => patch.Inside(new(x, z))), ground.OpenAt(new(x, z)), tolerance: 1e-4f);
        }
    }

    private static GroundPatch Patch(float width, params Vector2[] points) => new() { Width = width, Points = [.. points] };
}
