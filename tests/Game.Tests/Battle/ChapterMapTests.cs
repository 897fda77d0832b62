using System.Numerics;
using Embermoor.Battle.Actors.Enemies.Spawning;
using Embermoor.Engine;

namespace Game.Tests.Battle;

/// <summary>The first chapter on foot, among everything that stands in the way.</summary>
public class ChapterMapTests
{
    private const float Step = 0.5f, Feet = 0.45f, WorldsEnd = 150;
    private static readonly LayerMask Walls = LayerMask.Of("Obstacle", "Frame", "Water");

    [Fact]
    public void The_hero_can_walk_from_home_to_every_enemy_and_never_off_the_map()
    {
        using var host = new HeadlessHost();
        host.StartGame();
        var reached = WalkFrom(0, 0);
        Assert.DoesNotContain(reached, place => Place(place).Length() > WorldsEnd);

        foreach (var lair in Scenes.FindAll<EnemySpawnPoint>())
        {
            var (x, z) = (lair.Position.X, lair.Position.Z);
            Assert.True(reached.Contains(((int)MathF.Round(x / Step), (int)MathF.Round(z / Step))), $"Nobody can walk to {lair.Name} at {x} {z}");
            Assert.False(IsBlocked(x, z, 0.8f), $"{lair.Name} at {x} {z} stands in a wall");
            Assert.True(new Vector2(x, z).Length() > 24, $"{lair.Name} lives at home");
        }
    }

    private static HashSet<(int X, int Z)> WalkFrom(int x, int z)
    {
        var reached = new HashSet<(int X, int Z)> { (x, z) };
        var edge = new Queue<(int X, int Z)>(reached);
        while (edge.TryDequeue(out var from) && Place(from).Length() <= WorldsEnd)
            foreach (var to in ((int X, int Z)[])[(from.X + 1, from.Z), (from.X - 1, from.Z), (from.X, from.Z + 1), (from.X, from.Z - 1)])
                if (!IsBlocked(to.X * Step, to.Z * Step, Feet) && reached.Add(to))
                    edge.Enqueue(to);
        return reached;
    }

    private static Vector2 Place((int X, int Z) place) => new Vector2(place.X, place.Z) * Step;
    private static bool IsBlocked(float x, float z, float radius) => Physics.Overlap(new Vector3(x, radius, z), radius, new Collider[1], Walls) > 0;
}
