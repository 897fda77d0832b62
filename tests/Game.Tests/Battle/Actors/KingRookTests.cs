using Embermoor.Battle.Actors.Enemies;
using Embermoor.Battle.UI.Windows.Choices;
using Embermoor.Engine;
using Game.Tests.Modes;

namespace Game.Tests.Battle.Actors;

/// <summary>The one enemy who summons with his shots, and who throws what he carries.</summary>
public sealed class KingRookTests : IDisposable
{
    private const int Sowing = 0, Reaping = 1;

    private readonly HeadlessHost _host = new();

    public KingRookTests()
    {
        _host.StartGame();
        _host.TravelTo(5);
        Scenes.Find<LevelUpWindowOpener>()!.Destroy();
        _host.ClearField();
        var health = EnemiesManager.Instance.Hero.BaseHealthCharacteristic;
        health.BaseMaxHealth = 1e8f;
        health.SetHealth(1e8f);
    }

    public void Dispose() => _host.Dispose();

    [Fact]
    public void He_sows_four_grinners_at_most_and_replaces_those_that_are_gone()
    {
        BundledCreatureTests.SpawnWithOnePattern(_host, "king_rook", Sowing);
        _host.RunSeconds(20);
        Assert.Equal(4, Sown().Count);

        Sown()[0].DisableAndReturnToPool();
        _host.RunSeconds(10);
        Assert.Equal(4, Sown().Count);

        static List<EnemyController> Sown() => [.. EnemiesManager.Instance.Enemies.Where(enemy => enemy.AssetId == "sown_grinner")];
    }

    [Fact]
    public void His_wing_is_empty_while_the_scythe_flies_and_he_never_comes_to_the_field_without_it()
    {
        var king = BundledCreatureTests.SpawnWithOnePattern(_host, "king_rook", Reaping);
        var scythe = king.Object.GetAllInChildren<MeshPart>().Single(part => part.Name == "Scythe").Object;

        FramesUntil(() => !scythe.Active);
        // Out for 1.05 seconds, and as long back. His next pose would bring it back only after that.
        Assert.InRange(FramesUntil(() => scythe.Active) / (float)Clock.Rate, 1.5f, 2.3f);

        FramesUntil(() => !scythe.Active);
        king.DisableAndReturnToPool();
        _host.RunSeconds(5);
        Assert.Same(king, _host.Wait(EnemiesManager.Instance.SpawnAsync("king_rook", king.Transform.Position, 10)));
        Assert.True(scythe.Active);
    }

    private int FramesUntil(Func<bool> isDone)
    {
        var frames = 0;
        for (; !isDone(); frames++)
        {
            Assert.True(frames < 15 * Clock.Rate, "It never happened");
            _host.RunFrames(1);
        }

        return frames;
    }
}
