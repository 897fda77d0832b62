using System.Numerics;
using Embermoor.Battle.Actors.Enemies;
using Embermoor.Battle.Effects.BlackHole;
using Embermoor.Battle.UI.Windows.Choices;
using Embermoor.Engine;
using Game.Tests.Modes;

namespace Game.Tests.Battle.Actors;

/// <summary>The one enemy with a black hole, which can hurt his own side.</summary>
public sealed class EmberBishopTests : IDisposable
{
    private const int Calling = 2, DarkSun = 3;

    private readonly HeadlessHost _host = new();

    public EmberBishopTests()
    {
        _host.StartGame();
        _host.TravelTo(6);
        Scenes.Find<LevelUpWindowOpener>()!.Destroy();
        _host.ClearField();
        var hero = EnemiesManager.Instance.Hero;
        hero.BaseHealthCharacteristic.BaseMaxHealth = 1e8f;
        hero.BaseHealthCharacteristic.SetHealth(1e8f);
        hero.ShootingController.Enabled = false;
    }

    public void Dispose() => _host.Dispose();

    [Fact]
    public void He_calls_two_knights_at_most()
    {
        BundledCreatureTests.SpawnWithOnePattern(_host, "ember_bishop", Calling);
        _host.RunSeconds(20);
        Assert.Equal(2, EnemiesManager.Instance.Enemies.Count(enemy => enemy.AssetId == "altar_knight"));
    }

    [Fact]
    public void His_dark_sun_spares_him_and_fells_the_knight_in_its_way()
    {
        var bishop = BundledCreatureTests.SpawnWithOnePattern(_host, "ember_bishop", DarkSun);
        var health = bishop.GetHealth();
        var sun = WaitForSun();
        // The hero gets away, so that it flies to its end.
        _host.PutHero(sun.Transform.Position + new Vector3(0, 0, -5.5f));
        _host.RunSeconds(3);
        Assert.True(sun.IsLive);
        _host.RunSeconds(1);
        Assert.Equal(health, bishop.GetHealth());

        _host.PutHero(bishop.Transform.Position + new Vector3(6, 0, 0));
        var ahead = WaitForSun().Transform.Position + bishop.Transform.Forward;
        var knight = _host.Wait(EnemiesManager.Instance.SpawnAsync("altar_knight", ahead with { Y = 0 }, 1));
        _host.RunSeconds(3);
        Assert.False(knight.Object.Active);
        Assert.Equal(health, bishop.GetHealth());
    }

    private BlackHoleController WaitForSun()
    {
        for (var frames = 0; frames < 20 * Clock.Rate; frames++)
        {
            if (Scenes.FindAll<BlackHoleController>().FirstOrDefault(hole => hole.IsLive) is { } sun)
                return sun;

            _host.RunFrames(1);
        }

        throw new TimeoutException("No dark sun rose");
    }
}
