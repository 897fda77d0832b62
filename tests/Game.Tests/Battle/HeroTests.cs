using System.Numerics;
using Embermoor.Battle.Actors.Enemies;
using Embermoor.Battle.World;
using Embermoor.Battle.World.Hero;
using Embermoor.Engine;

namespace Game.Tests.Battle;

public class HeroTests
{
    private static PlayerController Hero => BattleController.Instance.PlayerController;
    private static Vector3 Place => Hero.Transform.Position;

    [Fact]
    public void He_falls_from_the_sky_and_then_walks_where_the_keys_point()
    {
        using var host = new HeadlessHost();
        host.StartGame();
        Assert.InRange(Place.Y, 5, 10);
        host.HoldKey(Key.D);
        host.RunSeconds(0.5);
        Assert.Equal(0, Place.X);

        host.RunUntil(() => Place.Y == 0, 2);
        host.RunFrames(2);
        var start = Place.X;
        host.RunSeconds(1);
        Assert.Equal(5.5f, Place.X - start, 0.1f);
        Assert.Equal(90, Hero.Transform.Angles.Y, 1f);

        host.ReleaseKey(Key.D);
        var end = Place;
        host.RunSeconds(0.5);
        Assert.Equal(end, Place);
    }

    [Fact]
    public void He_shoots_the_nearest_enemy_by_himself_and_as_often_as_his_weapon_says()
    {
        using var host = new HeadlessHost();
        Land(host);
        var near = Spawn(host, new Vector3(-4, 0, 3));
        var far = Spawn(host, new Vector3(6, 0, 0));
        var hits = new List<double>();
        near.DamageReceived += _ => hits.Add(Clock.Game.Seconds);
        far.DamageReceived += _ => Assert.Fail("He shot at the farther one");

        host.RunUntil(() => hits.Count == 4, 10);

        Assert.Equal(near, Hero.ShootingController.Target);
        Assert.Equal(3 * Hero.ShootingController.ShootSpeed, hits[3] - hits[0], 0.1f);
    }

    [Fact]
    public void After_his_death_he_rises_at_home_and_fights_on()
    {
        using var host = new HeadlessHost();
        Land(host);
        host.HoldKey(Key.W);
        host.RunSeconds(0.5);
        Hero.Kill();
        host.RunSeconds(1);
        var place = Place;
        host.RunSeconds(0.5);
        Assert.Equal(place, Place);

        host.RunUntil(() => Hero.BaseHealthCharacteristic is { IsAlive: true, IsRising: false }, 8);
        Assert.Equal(0, Place.Z, 0.1f);
        Assert.Equal(Hero.Model.MaxHP, Hero.GetHealth());
        host.RunSeconds(0.5);
        Assert.True(Place.Z > 2, "He does not walk again");
    }

    private static void Land(HeadlessHost host)
    {
        host.StartGame();
        host.RunSeconds(2.5);
    }

    /// <summary>One that stands still and lives long.</summary>
    private static EnemyController Spawn(HeadlessHost host, Vector3 place)
    {
        var enemy = host.Wait(EnemiesManager.Instance.SpawnAsync("wolf", place, 100));
        enemy.ToggleFreeze(true);
        return enemy;
    }
}
