using System.Numerics;
using Embermoor.Engine;

namespace Engine.Tests.Physics;

public sealed class ZoneTests
{
    private static Ear Zone(float x, float radius, out SphereCollider ball)
    {
        ball = Pieces.Ball(x, 0, radius, "CollisionWithEnemy", zone: true);
        return ball.Object.Add<Ear>();
    }

    [Fact]
    public void A_zone_tells_what_is_inside_when_it_appears_grows_or_is_switched_on()
    {
        using var host = new HeadlessHost();
        Pieces.Walker(0, 0).Object.Name = "inner";
        Pieces.Walker(3, 0).Object.Name = "outer";
        Pieces.Walker(0, 0, "Player");
        var ear = Zone(0, 1, out var ball);

        var heardInTime = "";
        async Task Listen()
        {
            await Frame.Physics();
            heardInTime = ear.Taken();
        }

        var listening = Listen();
        host.RunFrames(2);
        Assert.True(listening.IsCompleted);
        Assert.Equal("+inner", heardInTime);
        ball.Radius = 3;
        host.RunFrames(2);
        Assert.Equal("+outer", ear.Taken());
        ball.Transform.LocalScale = new Vector3(0.2f);
        host.RunFrames(1);
        Assert.Equal("-outer", ear.Taken());
        ball.Enabled = false;
        host.RunFrames(1);
        ball.Enabled = true;
        host.RunFrames(1);
        Assert.Equal("+inner", ear.Taken());
    }

    [Fact]
    public void Who_is_switched_off_is_forgotten_without_a_call_and_enters_anew()
    {
        using var host = new HeadlessHost();
        var walker = Pieces.Walker(0, 0).Object;
        var ear = Zone(0, 1, out _);
        host.RunFrames(1);
        Assert.Equal("+walker", ear.Taken());

        walker.Active = false;
        host.RunFrames(1);
        Assert.Equal("", ear.Taken());
        walker.Active = true;
        host.RunFrames(1);
        Assert.Equal("+walker", ear.Taken());
        // Also when it never was away for a whole step.
        walker.Active = false;
        walker.Active = true;
        host.RunFrames(1);
        Assert.Equal("+walker", ear.Taken());
        walker.Layer = LayerTable.Number("EnemyIgnoreEnemy");
        host.RunFrames(1);
        Assert.Equal("", ear.Taken());
        walker.Destroy();
        host.RunFrames(2);
        Assert.Equal("", ear.Taken());
    }

    [Fact]
    public void Who_is_moved_by_its_transform_leaves_the_old_zone_before_it_enters_the_new()
    {
        using var host = new HeadlessHost();
        var parent = new SceneObject("parent");
        var walker = Pieces.Walker(100, 0);
        walker.Object.SetParent(parent);
        var second = Zone(100, 1, out _);
        var first = Zone(0, 1, out _);
        host.RunFrames(1);
        Assert.Equal("+walker", second.Taken());
        Assert.Equal("", first.Taken());

        parent.Transform.Position = new Vector3(-100, 0, 0);
        host.RunFrames(1);
        Assert.Equal("-walker", second.Taken());
        Assert.Equal("+walker", first.Taken());
    }

    [Fact]
    public void Solids_that_only_touch_tell_both_sides_and_are_still_hit()
    {
        using var host = new HeadlessHost();
        var bush = Pieces.Ball(0, 0, 0.5f, "BreakableObject").Object.Add<Ear>();
        var hero = Pieces.Walker(-3, 0, "Player");
        var heard = hero.Object.Add<Ear>();
        for (var i = 0; i < 60; i++)
        {
            hero.Velocity = new Vector3(3, 0, 0);
            host.RunFrames(1);
        }

        Assert.Equal("touch+walker", bush.Taken());
        Assert.Equal("touch+ball", heard.Taken());
        Assert.InRange(hero.Position.X, -0.01f, 0.01f);
        Assert.True(
            Embermoor.Engine.Physics.Ray(new Vector3(0, 0.3f, -5), Vector3.UnitZ, 10, out var hit, LayerMask.Of("BreakableObject")));
        Assert.Equal(bush.Object, hit.Collider.Object);
        hero.Position = new Vector3(9, 0, 0);
        host.RunFrames(1);
        Assert.Equal("touch-walker", bush.Taken());
        Assert.Equal("touch-ball", heard.Taken());
    }

    [Fact]
    public void A_listener_may_switch_off_what_others_are_about_to_hear_of()
    {
        using var host = new HeadlessHost();
        var ear = Zone(0, 2, out var ball);
        ball.Object.Add<Closer>();
        Pieces.Walker(0, 0);
        Pieces.Walker(1, 0);
        host.RunFrames(2);
        Assert.Equal("+walker", ear.Taken());
    }

    private sealed class Closer : Component, IZoneListener
    {
        public void OnZoneEnter(Collider other) => Object.Active = false;
    }
}
