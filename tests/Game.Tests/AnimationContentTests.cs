using Embermoor.Engine;

namespace Game.Tests;

/// <summary>Shots, revivals, pools and loot wait for what clips say.</summary>
public sealed class AnimationContentTests
{
    private sealed class Ear : Component, IClipEvents
    {
        public readonly List<string> Heard = [];

        public void OnClipEvent(string name, string text) => Heard.Add(name);
    }

    private static (Animator Animator, Ear Ear) Show(string machine)
    {
        var figure = new SceneObject(machine);
        var ear = figure.Add<Ear>();
        return ((Animator)figure.Add(new Animator { Machine = Content.Load<StateMachine>(machine) }), ear);
    }

    [Theory]
    [InlineData("Hero")]
    [InlineData("HeroRifle")]
    [InlineData("HeroThrow")]
    public void Every_weapon_fires_as_often_as_it_is_asked_to_and_the_hero_can_die(string machine)
    {
        using var host = new HeadlessHost();
        var (hero, ear) = Show(machine);
        Assert.Equal(0.2f, hero.Clips.First(c => c.Name.EndsWith("Start")).Length);
        Assert.Equal(0.8f, hero.Clips.First(c => c.Name.EndsWith("End")).Length);

        hero.Set("is_attack_state", true);
        hero.SetTrigger("is_attack");
        host.RunSeconds(1);
        Assert.DoesNotContain("Attack", ear.Heard);
        hero.Set("can_shoot", true);
        host.RunSeconds(1);
        using (Clock.Game.Every(1, () => hero.SetTrigger("is_attack")))
            host.RunSeconds(30.5);
        Assert.Equal(31, ear.Heard.Count(name => name == "Attack"));

        hero.Set("is_dead", true);
        host.RunSeconds(2.5);
        Assert.Equal("DeathComplete", ear.Heard[^1]);
        hero.Set("is_dead", false);
        hero.SetTrigger("is_spawn");
        host.RunSeconds(1.6);
        Assert.Equal("Fall", ear.Heard[^1]);
    }

    [Fact]
    public void Every_monster_finishes_dying_and_every_prop_breaks()
    {
        using var host = new HeadlessHost();
        var shown = new List<(string Name, Ear Ear, string Last)>();
        foreach (var name in Content.Names<StateMachine>())
        {
            var (animator, ear) = Show(name);
            var has = Content.Load<StateMachine>(name)!;
            if (has.Triggers.Contains("on_hit"))
            {
                animator.SetTrigger("on_attack");
                host.RunSeconds(0.1);
                animator.Set("is_dead", true);
                shown.Add((name, ear, name.StartsWith("Rival", StringComparison.Ordinal) ? "DeathComplete" : "AnimationEvent_Died"));
            }
            else if (has.Triggers.Contains("break_object"))
            {
                animator.SetTrigger("break_object");
                shown.Add((name, ear, "Animation_OnBreakObject"));
            }
        }

        host.RunSeconds(2.5);
        Assert.InRange(shown.Count, 9, 99);
        Assert.All(shown, one => Assert.Equal((one.Name, one.Last), (one.Name, one.Ear.Heard.LastOrDefault())));
    }
}
