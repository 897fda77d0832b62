using Embermoor.Engine;

namespace Engine.Tests;

public sealed class AudioSourceTests
{
    private static Sound HalfSecond() => new() { Tones = [new Tone { Attack = 0.1f, Decay = 0.4f }] };

    [Fact]
    public void A_loop_stops_with_its_object_and_a_single_sound_rings_out()
    {
        using var host = new HeadlessHost();
        var loop = new SceneObject("fire").Add<AudioSource>();
        (loop.Sound, loop.Loops, loop.PlayOnEnable) = (HalfSecond(), true, true);
        var bat = new SceneObject("bat").Add<AudioSource>();
        loop.Play();
        bat.PlayOneShot(HalfSecond());
        host.RunSeconds(0.4);

        loop.Object.Active = bat.Object.Active = false;
        Assert.Equal((false, true), (loop.IsPlaying, bat.IsPlaying));
        host.RunSeconds(0.2);
        Assert.False(bat.IsPlaying);

        bat.PlayOneShot(HalfSecond());
        Assert.False(bat.IsPlaying);
        loop.Object.Active = true;
        Assert.True(loop.IsPlaying);
    }

    [Fact]
    public void The_pitch_of_one_shot_leaves_the_next_alone()
    {
        using var host = new HeadlessHost();
        var source = new SceneObject("hero").Add<AudioSource>();
        source.PlayOneShot(HalfSecond(), pitch: 2);
        host.RunSeconds(0.3);
        Assert.False(source.IsPlaying);

        source.PlayOneShot(HalfSecond());
        host.RunSeconds(0.3);
        Assert.True(source.IsPlaying);
    }

    [Fact]
    public void Sounds_go_on_while_game_time_stands()
    {
        using var host = new HeadlessHost();
        var source = new SceneObject("window").Add<AudioSource>();
        source.Sound = HalfSecond();
        using var pause = Time.Hold("pause");
        source.Play();
        host.RunSeconds(0.25);
        Assert.Equal(0.25f, source.Position, 3);
        host.RunSeconds(0.3);
        Assert.False(source.IsPlaying);
    }
}
