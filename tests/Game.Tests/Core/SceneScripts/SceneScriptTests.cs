using System.Numerics;
using Embermoor.Battle.Actors;
using Embermoor.Battle.Actors.Enemies;
using Embermoor.Battle.Pickups;
using Embermoor.Core;
using Embermoor.Core.Geometry;
using Embermoor.Core.SceneScripts;
using Embermoor.DevTools;
using Embermoor.Engine;
using Embermoor.UI.Kit;
using Embermoor.UI.Kit.Animations;

namespace Game.Tests.Core.SceneScripts;

public class SceneScriptTests
{
    [Fact]
    public void The_wardens_shards_move_out_and_circle_while_he_walks_and_are_hidden_only_once_they_are_back()
    {
        using var host = new HeadlessHost();
        var boss = SpawnBoss(host);
        var shards = boss.GetInChildren<PositionMoverAnimation>(inactiveToo: true)!;
        var shard = shards.GetInChildren<Rotator>(inactiveToo: true)!.Transform;
        Vector3 Offset() => shard.Position - shards.Transform.Position;

        boss.FxController!.PlayMove();
        Assert.Equal(Vector3.Zero, shard.LocalPosition);
        host.RunSeconds(0.5);
        var before = Offset();
        boss.Transform.Rotation = Rotations.Yaw(123);
        // Half of the orbit's 2.4 s, whichever way he has turned meanwhile.
        host.RunSeconds(1.2);
        Assert.InRange(before.DistanceSimple(), 1, 2);
        Assert.InRange((before + Offset()).DistanceSimple(), 0, 0.01f);
        Assert.InRange(MathF.Abs(Rotations.DeltaAngle(shard.LocalAngles.Y, 200 * 1.7f)), 0, 4);

        boss.FxController.StopMove();
        host.RunSeconds(0.2);
        boss.FxController.PlayMove();
        host.RunSeconds(1);
        Assert.True(shards.Object.Active);

        boss.FxController.StopMove();
        host.RunSeconds(0.2);
        Assert.True(shards.Object.Active);
        host.RunSeconds(0.2);
        Assert.Equal((false, Vector3.Zero), (shards.Object.Active, shard.LocalPosition));
    }

    [Fact]
    public void The_warden_glows_up_as_he_dies_and_not_in_his_next_life()
    {
        using var host = new HeadlessHost();
        var boss = SpawnBoss(host);
        var fire = Content.Load<Material>("CairnFire")!;

        boss.FxController!.RunDieVfx(() => { });
        host.RunSeconds(1);
        Assert.InRange(fire.Glow, 1.5f, 5);

        boss.FxController.RunLiveVfx();
        host.RunSeconds(1);
        Assert.Equal(1, fire.Glow);
    }

    [Fact]
    public void A_glint_crosses_a_dropped_item_after_its_delay_and_again_after_its_rest()
    {
        using var host = new HeadlessHost();
        host.StartGame();
        var pickup = Content.Load<Template>("EquipmentPickup")!.Spawn();
        pickup.Get<EquipmentLootController>()!.Enabled = false;
        var glint = pickup.GetInChildren<ShineSweep>()!.Get<Image>()!;
        var starts = new List<double>();

        for (var (frame, wasSeen) = (0, false); frame < 240; frame++, wasSeen = glint.Alpha > 0)
        {
            host.RunFrames(1);
            if (glint.Alpha > 0 && !wasSeen)
                starts.Add(Math.Round(frame / 60.0, 1));
        }

        Assert.Equal([0.3, 2.0, 3.7], starts);
    }

    [Theory]
    [InlineData("Player", "Player", 1)]
    [InlineData("Player", "Enemy", 0)]
    [InlineData("", "", 0)]
    public void A_trigger_condition_matches_only_its_own_tag(string wanted, string tag, int calls)
    {
        using var host = new HeadlessHost();
        var count = 0;

        new TriggerCondition(wanted).InvokeOnMatch(new SceneObject("Visitor") { Tag = tag }.Add<SphereCollider>(), () => count++);

        Assert.Equal(calls, count);
    }

    [Fact]
    public void A_random_point_keeps_its_distance_from_a_wall_and_stays_within_its_radius()
    {
        using var host = new HeadlessHost();
        var wall = new SceneObject("Wall") { Layer = Layers.ObstacleLayer };
        wall.Transform.Position = new Vector3(0, 0, 5);
        wall.Add(new BoxCollider { Size = new Vector3(200, 4, 2) });
        host.RunFrames(1);
        List<Vector3> Draw(float additional) =>
            [.. Enumerable.Range(0, 2000).Select(_ => PhysicsNavigation.GetRandomPositionWithBoundCheck(default, 3.2f, 0.5f, additional))];

        Assert.All(Draw(100), point => Assert.True(point.DistanceSimple() <= 3.2f && point.Z <= 3.05f, $"{point}"));
        Assert.Contains(Draw(0), point => point.Z > 3.05f);
    }

    [Theory]
    [InlineData(4), InlineData(0.4f)]
    public void A_random_point_never_lies_behind_a_wall_or_a_shore_that_one_stands_at(float height)
    {
        using var host = new HeadlessHost();
        var wall = new SceneObject("Wall") { Layer = Layers.ObstacleLayer };
        wall.Transform.Position = new Vector3(0, 0, 0.5f);
        wall.Add(new BoxCollider { Size = new Vector3(200, height, 0.2f) });
        host.RunFrames(1);

        for (var i = 0; i < 2000; i++)
        {
            var point = PhysicsNavigation.GetRandomPositionWithBoundCheck(default, 8);
            Assert.True(point.Z < 0.4f, $"{point}");
        }
    }

    [Fact]
    public void The_developer_panel_keeps_to_the_safe_area()
    {
        using var host = new HeadlessHost();
        Device.SafeArea = (new Vector2(64, 0), new Vector2(1280, 648));

        var panel = Content.Load<Template>("DeveloperPanel")!.Spawn();
        panel.GetInChildren<FPSCounterSimple>(inactiveToo: true)!.Object.Active = true;
        host.RunFrames(2);

        var area = panel.GetInChildren<UIScaler>()!.Rectangle;
        Assert.Equal((new Vector2(0.05f, 0), new Vector2(1, 0.9f)), (area.AnchorMin, area.AnchorMax));
    }

    [Theory]
    [InlineData(true, 0, 3)]
    [InlineData(false, 5, 10)]
    public void A_shake_fades_out_only_if_it_is_told_to_and_ends_where_it_began(bool fadeOut, float least, float most)
    {
        using var host = new HeadlessHost();
        var target = new SceneObject("Bubble").Transform;
        new TweenShake { Duration = 1, Vibrato = 40, FadeOut = fadeOut }.Play(target).Ease(Ease.Linear);

        host.RunSeconds(0.8);
        var widest = 0f;
        for (var frame = 0; frame < 15; frame++)
        {
            host.RunFrames(1);
            widest = Math.Max(widest, Math.Abs(Rotations.DeltaAngle(0, target.LocalAngles.Z)));
        }

        Assert.InRange(widest, least, most);
        Assert.Equal(0, target.LocalAngles.Z, 0.001f);
    }

    private static EnemyController SpawnBoss(HeadlessHost host)
    {
        host.StartGame();
        host.ClearField();
        // Too far from the hero to wake up.
        var position = EnemiesManager.Instance.Hero.Transform.Position + new Vector3(0, 0, 30);
        return host.Wait(EnemiesManager.Instance.SpawnAsync("boss", position, 1));
    }
}
