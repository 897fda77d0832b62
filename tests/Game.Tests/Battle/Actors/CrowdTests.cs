using System.Numerics;
using Embermoor.Battle.Actors.Enemies;
using Embermoor.Battle.UI.World;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.Inventory;

namespace Game.Tests.Battle.Actors;

/// <summary>What is kept or skipped to make a large fight cheap must not be seen.</summary>
public sealed class CrowdTests
{
    [Fact]
    public void Shakes_flashes_and_teleports_play_again_and_end_where_they_began()
    {
        using var host = new HeadlessHost();
        var ghost = Start(host, "ghost", new Vector3(20, 0, 0)).FxController!;
        var (hero, camera) = (EnemiesManager.Instance.Hero.CharacterFx!, Camera.Main!.Transform);
        for (var round = 0; round < 3; round++)
        {
            GameCore.Instance.EventManager.PushEvent<BattleShakeCameraEvent>();
            hero.OnDamageReceived(WeaponType.None);
            ghost.RunRimHit();
            ghost.TeleportStart(0);
            ghost.TeleportFinish(0.6f);

            host.RunFrames(2);
            Assert.InRange(MathF.Abs(camera.Right.Y), 0.001f, 0.02f);
            Assert.InRange(hero.Look!.Tint.A, 0.1f, 0.6f);
            Assert.True(ghost.Look!.Flash > 0);
            host.RunSeconds(0.45);
            Assert.Equal(1, ghost.Look.Dissolve);
            host.RunSeconds(1);
            Assert.Equal(0, camera.Right.Y, 4);
            Assert.Equal((0, 0, 0), (hero.Look.Tint.A, ghost.Look.Flash, ghost.Look.Dissolve));
        }
    }

    [Fact]
    public void An_enemy_under_steady_fire_keeps_its_colours()
    {
        using var host = new HeadlessHost();
        var ghost = Start(host, "ghost", new Vector3(20, 0, 0)).FxController!;
        var flashes = new List<float>();
        for (var frame = 0; frame < 120; frame++)
        {
            ghost.RunRimHit();
            host.RunFrames(2);
            flashes.Add(ghost.Look!.Flash);
        }

        Assert.InRange(flashes[..10].Max(), 0.4f, 0.6f);
        Assert.InRange(flashes[10..].Max(), 0.1f, 0.3f);
        Assert.InRange(flashes.Average(), 0, 0.15f);
    }

    [Fact]
    public void A_bar_faces_the_camera_as_soon_as_it_comes_into_view()
    {
        using var host = new HeadlessHost();
        var wolf = Start(host, "wolf", new Vector3(28, 0, 0));
        var bar = wolf.Object.GetInChildren<EnemyWorldHealthBar>()!.Transform;

        wolf.Transform.SetPositionAndRotation(EnemiesManager.Instance.Hero.Transform.Position + new Vector3(11, 0, 0), Rotations.Yaw(70));
        host.RunFrames(1);

        Assert.Equal(1, Vector3.Dot(bar.Forward, Camera.Main!.Transform.Forward), 4);
    }

    [Fact]
    public void One_more_enemy_with_its_bars_takes_little_memory()
    {
        using var host = new HeadlessHost();
        Start(host, "wolf_4", new Vector3(20, 0, 0));
        var before = GC.GetAllocatedBytesForCurrentThread();

        host.Wait(EnemiesManager.Instance.SpawnAsync("wolf_4", new Vector3(-20, 0, 0), 1));

        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 150_000);
    }

    private static EnemyController Start(HeadlessHost host, string id, Vector3 fromHero)
    {
        host.StartGame();
        host.ClearField();
        var enemy = host.Wait(EnemiesManager.Instance.SpawnAsync(id, EnemiesManager.Instance.Hero.Transform.Position + fromHero, 1));
        enemy.ToggleFreeze(true);
        host.RunSeconds(1);
        return enemy;
    }
}
