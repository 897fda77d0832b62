using System.Numerics;
using Embermoor.Engine;

namespace Engine.Tests.Effects;

public sealed class ParticlesTests
{
    private static (Particles System, Func<int> Notices) Make(Particles particles, SceneObject? parent = null)
    {
        var notices = 0;
        particles.OnStopped += () => notices++;
        new SceneObject("Sparks", parent).Add(particles);
        return (particles, () => notices);
    }

    [Theory]
    [InlineData(1, 10, 0.5, 1.5)]
    [InlineData(1, 0, 0.5, 1.3)]
    [InlineData(2, 0, 0.5, 2)]
    public void A_run_ends_when_its_last_particle_is_gone(float duration, float rate, float life, double end)
    {
        using var host = new HeadlessHost();
        var (system, notices) = Make(new Particles
        {
            Duration = duration,
            Rate = rate,
            Life = new FloatRange(0.1f, life),
            Bursts = rate > 0 ? [] : [new Burst { At = 0.6f, Cycles = 3, Interval = 0.1f }],
        });
        host.RunSeconds(end - 0.02);
        Assert.Equal((true, 0), (system.IsPlaying, notices()));
        host.RunFrames(2);
        Assert.Equal((false, 1), (system.IsPlaying, notices()));

        system.Play();
        host.RunSeconds(0.2);
        system.Object.Active = false;
        host.RunSeconds(9);
        Assert.Equal((false, 1), (system.IsPlaying, notices()));
    }

    [Fact]
    public void Rendering_interpolates_particles_between_two_frames()
    {
        using var host = new HeadlessHost();
        var (spark, _) = Make(new Particles { Life = 9, Speed = 6, Angle = 0, Bursts = [new Burst { Count = 1 }] });
        host.RunFrames(30);
        Assert.Equal(0.05f, Height(1) - Height(0.5f), 1e-3);

        using var hold = Time.Hold("Test");
        host.RunFrames(1);
        Assert.Equal(Height(1), Height(0.5f));

        float Height(float blend)
        {
            var (quads, sources) = (new QuadBatch(), new QuadSources());
            sources.Emit(spark, quads, new ViewPoint(default, Vector3.UnitX, Vector3.UnitY, Vector3.UnitZ), blend);
            return quads.Corners[0].Position.Y;
        }
    }

    [Theory]
    [InlineData(0.1f, 2 * 39)]
    [InlineData(0.33f, 2 * 12)]
    [InlineData(1, 2 * 4)]
    public void Every_run_of_an_endless_one_has_its_bursts(float duration, int count)
    {
        using var host = new HeadlessHost();
        var (sparks, _) = Make(new Particles
        {
            Loop = true,
            Duration = duration,
            Life = 99,
            Bursts = [new Burst { Count = 1 }, new Burst { At = 0.05f, Count = 1 }]
        });
        host.RunSeconds(3.9);

        var quads = new QuadBatch();
        ((IWorldQuads)sparks).Emit(quads, new ViewPoint(default, Vector3.UnitX, Vector3.UnitY, Vector3.UnitZ));
        Assert.Equal(count, quads.Count);
    }

    [Fact]
    public void A_thinner_one_has_fewer_particles_in_all_its_parts()
    {
        using var host = new HeadlessHost();
        var (fire, _) = Make(new Particles { PlayOnEnable = false, Loop = true, Rate = 20, Life = 99 });
        var (smoke, _) = Make(new Particles { PlayOnEnable = false, Loop = true, Rate = 40, Life = 99 }, fire.Object);
        fire.Play();
        fire.SetDensity(0.25f);
        host.RunSeconds(2.01);

        Assert.Equal((10, 20), (Count(fire), Count(smoke)));

        static int Count(IWorldQuads particles)
        {
            var quads = new QuadBatch();
            particles.Emit(quads, new ViewPoint(default, Vector3.UnitX, Vector3.UnitY, Vector3.UnitZ));
            return quads.Count;
        }
    }

    [Fact]
    public void A_part_that_is_switched_off_does_not_play_along()
    {
        using var host = new HeadlessHost();
        var (fire, notices) = Make(new Particles { PlayOnEnable = false, Duration = 0.1f, Rate = 20, Life = 0.1f });
        Make(new Particles { Enabled = false, Loop = true, Rate = 5 }, fire.Object);
        fire.Play();
        host.RunSeconds(1);
        Assert.Equal((false, 1), (fire.IsPlaying, notices()));
    }

    [Fact]
    public void An_endless_one_ends_after_its_stop_and_waits_for_its_children()
    {
        using var host = new HeadlessHost();
        var (fire, notices) = Make(new Particles { Loop = true, Rate = 20, Life = 0.4f });
        var (smoke, _) = Make(new Particles { Loop = true, Rate = 5, Life = 1.5f }, fire.Object);
        host.RunSeconds(20);
        fire.Stop();
        host.RunSeconds(0.5);
        Assert.Equal((true, true, 0), (fire.IsPlaying, smoke.IsPlaying, notices()));
        fire.Pause();
        host.RunSeconds(5);
        Assert.True(fire.IsPlaying);
        fire.Play();
        host.RunSeconds(0.98);
        Assert.True(fire.IsPlaying);
        host.RunFrames(3);
        Assert.Equal((false, false, 1), (fire.IsPlaying, smoke.IsPlaying, notices()));
    }
}
