using System.Numerics;
using Embermoor.Battle.Actors.Enemies;
using Embermoor.Engine;
using Game.Tests.Modes;

namespace Game.Tests.Battle;

public class CameraTests
{
    [Theory]
    [InlineData(0, 8)]
    [InlineData(-9, 5)]
    [InlineData(9, 0)]
    [InlineData(0, -8)]
    public void A_boss_and_the_hero_are_both_seen_wherever_he_stands(float x, float z)
    {
        using var host = new HeadlessHost();
        host.StartGame();
        host.ClearField();
        host.RunSeconds(2.5);
        var hero = EnemiesManager.Instance.Hero;
        hero.ShootingController.Enabled = false;
        var before = SeenFrom(hero.Transform.Position);

        var boss = host.Wait(EnemiesManager.Instance.SpawnAsync("boss", hero.Transform.Position + new Vector3(x, 0, z), 100));
        boss.ToggleFreeze(true);
        host.RunSeconds(2);

        // His head lies clear of the bars at the top and of the panels at the left, the hero well above the lower edge.
        var (head, feet) = (SeenFrom(boss.Transform.Position + new Vector3(0, 3.6f, 0)), SeenFrom(hero.Transform.Position));
        Assert.InRange(head.Y, 0, Screen.Height - 50);
        Assert.True(head.X > 470 || head.Y < Screen.Height - 240, $"under the quest: {head}");
        Assert.InRange(feet.Y, 150, Screen.Height - 250);

        boss.DisableAndReturnToPool();
        host.RunSeconds(3);
        Assert.Equal(0, Vector2.Distance(before, SeenFrom(hero.Transform.Position)), 2f);
    }

    [Fact]
    public void Who_goes_home_from_a_boss_fight_arrives_in_the_middle_of_the_picture()
    {
        using var host = new HeadlessHost();
        host.StartGame();
        host.ClearField();
        host.RunSeconds(2.5);
        var hero = EnemiesManager.Instance.Hero;
        var home = hero.Transform.Position;
        var before = SeenFrom(home);
        host.PutHero(home + new Vector3(0, 0, 60));
        var boss = host.Wait(EnemiesManager.Instance.SpawnAsync("boss", hero.Transform.Position + new Vector3(8, 0, 0), 100));
        boss.ToggleFreeze(true);
        host.RunSeconds(2);
        Assert.True(Vector2.Distance(before, SeenFrom(hero.Transform.Position)) > 100);

        host.PutHero(home);

        Assert.Equal(0, Vector2.Distance(before, SeenFrom(home)), 2f);
    }

    private static Vector2 SeenFrom(Vector3 place) => Camera.Main!.ToScreen(place);
}
