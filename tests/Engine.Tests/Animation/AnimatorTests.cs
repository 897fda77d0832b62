using System.Numerics;
using Embermoor.Engine;
using static Embermoor.Engine.StateMachine;

namespace Engine.Tests.Animation;

public sealed class AnimatorTests
{
    private sealed class Ear : Component, IClipEvents
    {
        public readonly List<string> Heard = [];
        public Action<string> Answer = _ => { };

        public void OnClipEvent(string name, string text)
        {
            Heard.Add(name + text);
            Answer(name);
        }
    }

    private static Clip Clip(float length, bool loop = false, params (float At, string Name)[] cues) => new()
    {
        Length = length,
        Loop = loop,
        Cues = [.. cues.Select(c => new Clip.Cue { At = c.At, Name = c.Name })],
        Motions = [new Clip.Motion { Part = "Arm", Position = Keyframes.Parse($"0 0, {length} {length} Linear") }],
    };

    private static (Animator Animator, Ear Ear, SceneObject Arm) Figure(StateMachine machine)
    {
        var root = new SceneObject("Hero");
        var ear = root.Add<Ear>();
        var body = new SceneObject("Body", root);
        var arm = new SceneObject("Arm", body);
        arm.Transform.LocalPosition = new Vector3(0, 7, 0);
        return ((Animator)body.Add(new Animator { Machine = machine.Prepare() }), ear, arm);
    }

    [Theory]
    [InlineData(1, 1.2)]
    [InlineData(7.3f, 1.2 / 7.3)]
    [InlineData(130, 0.0001)]
    public void Every_cue_fires_once_a_pass_and_in_order_at_any_speed(float speed, double seconds)
    {
        using var host = new HeadlessHost();
        var clip = Clip(0.4f, true, (0, "a"), (0.1f, "b"), (0.1f, "c"), (0.4f, "d"));
        var (animator, ear, _) = Figure(new StateMachine { States = [new State { Name = "Walk", Clip = clip, End = "end" }] });
        animator.Speed = speed;
        host.RunSeconds(seconds);
        host.RunFrames(1);
        var all = Enumerable.Repeat("abcd", 99).SelectMany(s => s).Select(c => c.ToString()).ToList();
        all.Insert(4, "end");
        Assert.InRange(ear.Heard.Count, 13, 26);
        Assert.Equal(all.Take(ear.Heard.Count), ear.Heard);
    }

    [Fact]
    public void The_end_event_comes_after_the_first_pass_and_in_the_next_frame_without_a_clip()
    {
        using var host = new HeadlessHost();
        var machine = new StateMachine
        {
            States = [new State { Name = "Dead", Clip = Clip(0.5f), End = "Died" },
            new State { Name = "Broken", End = "Gone" }]
        };
        var (animator, ear, _) = Figure(machine);
        host.RunFrames(30);
        Assert.Empty(ear.Heard);
        host.RunFrames(1);
        Assert.Equal(["Died"], ear.Heard);

        animator.Play("Broken");
        host.RunFrames(2);
        host.RunSeconds(2);
        Assert.Equal(["Died", "Gone"], ear.Heard);
    }

    [Fact]
    public void An_abandoned_clip_falls_silent_even_within_the_frame()
    {
        using var host = new HeadlessHost();
        var machine = new StateMachine
        {
            Flags = ["is_dead"],
            States = [new State { Name = "Shoot", Clip = Clip(0.1f, false, (0.05f, "Aim"), (0.05f, "Attack")), End = "Shot" },
                new State { Name = "Dead" }],
            Transitions = [new Transition { To = "Dead", When = [Condition.Parse("is_dead")] }],
        };
        var (animator, ear, _) = Figure(machine);
        ear.Answer = _ => animator.Play("Dead");
        host.RunSeconds(1);
        Assert.Equal(["Aim"], ear.Heard);

        animator.Play("Shoot");
        animator.Set("is_dead", true);
        host.RunSeconds(1);
        Assert.Equal("Dead", animator.State);
        Assert.Equal(["Aim"], ear.Heard);
    }

    [Fact]
    public void A_trigger_waits_for_its_transition_and_is_lost_when_the_object_is_deactivated()
    {
        using var host = new HeadlessHost();
        var machine = new StateMachine
        {
            Numbers = ["speed=2"],
            Triggers = ["jump"],
            States = [new State { Name = "Idle" },
                new State { Name = "Land", Clip = Clip(0.5f) }, new State { Name = "Jump", Clip = Clip(0.2f) }],
            Transitions =
            [
                new Transition { From = ["Land"], To = "Jump", When = [Condition.Parse("jump"), Condition.Parse("speed > 1")] },
                new Transition { From = ["Jump"], To = "Idle", AtEnd = true },
            ],
        };
        var (animator, _, _) = Figure(machine);
        animator.SetTrigger("jump");
        host.RunFrames(10);
        Assert.Equal("Idle", animator.State);
        animator.Play("Land");
        host.RunFrames(3);
        Assert.Equal("Jump", animator.State);
        host.RunSeconds(0.5);
        animator.Play("Land");
        host.RunFrames(5);
        Assert.Equal("Land", animator.State);

        animator.SetTrigger("jump");
        animator.Set("speed", 5);
        animator.Object.Active = false;
        animator.SetTrigger("jump");
        animator.Object.Active = true;
        Assert.Equal("Idle", animator.State);
        animator.Play("Land");
        host.RunFrames(5);
        Assert.Equal(("Land", 5f), (animator.State, animator.GetNumber("speed")));
    }

    [Fact]
    public void Parts_move_from_where_they_were_made_and_return_there()
    {
        using var host = new HeadlessHost();
        var machine = new StateMachine
        {
            Numbers = ["move_speed"],
            States =
            [
                new State { Name = "Idle" },
                new State { Name = "Run",
                    By = ["move_speed"], Blends = [new Blend { Clip = Clip(1) }, new Blend { At = 1, Clip = Clip(3) }] },
            ],
        };
        var (animator, _, arm) = Figure(machine);
        animator.Set("move_speed", 0.5f);
        animator.Play("Run");
        using (Time.Hold("pause"))
            host.RunFrames(100);
        Assert.Equal(7, arm.Transform.LocalPosition.Y, 3);
        host.RunSeconds(3);
        Assert.Equal(9, arm.Transform.LocalPosition.Y, 3);
        animator.Play("Idle", mix: 0.2f);
        host.RunFrames(7);
        Assert.InRange(arm.Transform.LocalPosition.Y, 7.5f, 8.5f);
        host.RunFrames(10);
        Assert.Equal(new Vector3(0, 7, 0), arm.Transform.LocalPosition);
    }

    [Fact]
    public void A_warm_animator_allocates_nothing_though_parts_come_and_go()
    {
        using var host = new HeadlessHost();
        var clip = Clip(0.5f, true);
        clip.Motions.Add(new Clip.Motion { Part = "Arm", Active = Keyframes.Parse("0 1, 0.2 0, 0.4 1") });
        var (_, _, arm) = Figure(new StateMachine { States = [new State { Clip = clip }] });
        host.RunFrames(20);
        Assert.False(arm.Active);
        host.RunFrames(20);
        Assert.True(arm.Active);
        var before = GC.GetAllocatedBytesForCurrentThread();
        host.RunFrames(60);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    [Fact]
    public void A_listener_may_take_the_machine_away()
    {
        using var host = new HeadlessHost();
        var (animator, ear, _) = Figure(
            new StateMachine { States = [new State { Clip = Clip(0.1f, true, (0.05f, "Aim"), (0.06f, "Shoot")) }] });
        ear.Answer = _ => animator.Machine = null;
        host.RunSeconds(1);
        Assert.Equal("", animator.State);
        Assert.Equal(["Aim"], ear.Heard);
    }

    [Fact]
    public void Single_clips_call_back_at_their_end_and_in_the_next_frame_when_missing()
    {
        using var host = new HeadlessHost();
        var player = (ClipPlayer)new SceneObject("Window").Add(new ClipPlayer { Clips = [Clip(0.5f)] });
        var done = 0;
        player.Play("", () => done++);
        host.RunFrames(30);
        Assert.Equal((0, true), (done, player.IsPlaying));
        host.RunFrames(1);
        Assert.Equal((1, false), (done, player.IsPlaying));
        player.Play("missing", () => done++);
        Assert.Equal(1, done);
        host.RunFrames(1);
        Assert.Equal(2, done);
        player.Play("", () => done++);
        player.Stop();
        host.RunSeconds(1);
        Assert.Equal(2, done);

        // A clip that came later moves parts that no other did.
        var leg = new SceneObject("Leg", player.Object);
        player.Clips.Add(new Clip { Name = "Kick", Motions = [new Clip.Motion { Part = "Leg", Position = Keyframes.Parse("1") }] });
        player.Play("Kick");
        host.RunFrames(1);
        Assert.Equal(Vector3.One, leg.Transform.LocalPosition);
    }
}
