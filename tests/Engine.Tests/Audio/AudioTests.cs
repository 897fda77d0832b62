using System.Runtime.CompilerServices;
using Embermoor.Engine;

namespace Engine.Tests;

public sealed class AudioTests : IDisposable
{
    private readonly Sound _shot = new() { Tones = [new Tone { Attack = 0.1f, Decay = 0.4f }] };

    public void Dispose() => Audio.Close();

    [Fact]
    public void A_sound_plays_as_long_as_it_is_and_a_loop_until_it_is_stopped()
    {
        var once = Audio.Play(_shot, Audio.Battle);
        var fast = Audio.Play(_shot, Audio.Battle, pitch: 2);
        var loop = Audio.Play(_shot, Audio.Battle, loop: true);

        Audio.Advance(0.3f);
        Assert.Equal((true, false, true), (once.IsPlaying, fast.IsPlaying, loop.IsPlaying));
        Assert.Equal(0.3f, once.Position, 3);

        Audio.Advance(0.3f);
        Assert.Equal((false, true), (once.IsPlaying, loop.IsPlaying));
        Assert.Equal(0.1f, loop.Position, 3);

        loop.Stop();
        Assert.False(loop.IsPlaying);
    }

    [Fact]
    public void Of_nine_equal_shots_the_oldest_gives_way()
    {
        var other = Audio.Play(new Sound { Tones = [new Tone()] }, Audio.Battle);
        var shots = new Voice[9];
        for (var i = 0; i < shots.Length; i++)
            shots[i] = Audio.Play(_shot, Audio.Battle);

        Assert.True(other.IsPlaying);
        Assert.Equal([false, true, true, true, true, true, true, true, true], shots.Select(shot => shot.IsPlaying));
        shots[0].Stop();
        Assert.Equal(8, shots.Count(shot => shot.IsPlaying));
    }

    [Fact]
    public void What_has_been_played_is_not_held_for_ever()
    {
        var played = PlayWeakly();
        GC.Collect();
        Assert.False(played.IsAlive);
    }

    [MethodImpl(MethodImplOptions.NoInlining)]
    private static WeakReference PlayWeakly()
    {
        var music = new Music();
        Audio.Play(music, Audio.Music).Stop();
        return new WeakReference(music);
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(-20, 0.1)]
    [InlineData(-80, 0)]
    [InlineData(-200, 0)]
    [InlineData(12, 1)]
    public void Group_volumes_are_decibels(float volume, float factor)
    {
        Audio.Group("MusicVolume").Volume = volume;
        Assert.Equal(factor, Audio.Music.Factor, 4);
        Assert.Equal(1, Audio.Battle.Factor);
    }

    /// <summary>Runs with whatever the machine has; the sounds are at volume 0.</summary>
    [Fact]
    public async Task Loudspeakers_take_shots_loops_and_pauses()
    {
        Audio.Open();
        await _shot.Samples;
        for (var picture = 0; picture < 120; picture++)
        {
            if (picture % 10 == 0)
                Audio.Play(_shot, Audio.Battle, volume: 0, loop: picture == 20);
            if (picture == 60)
                Audio.Pause();
            if (picture == 70)
                Audio.Resume();
            if (picture == 100)
                Audio.StopAll();
            Audio.Advance(1 / 60f);
            Audio.Feed();
        }
    }
}
