using Embermoor.Engine;

namespace Engine.Tests;

public sealed class SynthTests
{
    public static TheoryData<string> Names => new(Content.Names<AudioAsset>());

    [Theory, MemberData(nameof(Names))]
    public void Every_sound_can_be_heard_and_neither_clips_nor_clicks(string name)
    {
        using var host = new HeadlessHost();
        var recording = Content.Load<AudioAsset>(name)!;
        var samples = recording.Render();

        Assert.InRange(samples.Max(sample => Math.Abs((int)sample)), 1000, short.MaxValue - 1);
        Assert.Equal(recording.Length, samples.Length / recording.Channels / (float)Synth.Rate, tolerance: 0.001f);

        // Also where a loop's end meets its beginning no step may be larger than those within.
        var largest = 0;
        for (var i = recording.Channels; i < samples.Length; i++)
            largest = Math.Max(largest, Math.Abs(samples[i] - samples[i - recording.Channels]));
        Assert.InRange(Math.Abs(samples[0] - samples[^recording.Channels]), 0, largest);
        if (recording is Sound { LoopLength: 0 })
            Assert.InRange(Math.Abs((int)samples[^1]), 0, 20);
    }

    [Theory]
    [InlineData(82.4f)]
    [InlineData(440f)]
    [InlineData(987.8f)]
    public void A_plucked_string_is_in_tune(float pitch)
    {
        var samples = new float[2 * Synth.Rate];
        Synth.Add(new Tone { Wave = Wave.String, Pitch = pitch, Decay = 4 }, samples);

        // Over fifty swings a string that is off by a thousandth no longer matches itself.
        var shift = 50 * Synth.Rate / pitch;
        float Likeness(float shift) => Enumerable.Range(0, 20000).Sum(i => samples[i] * samples[i + (int)MathF.Round(shift)]);
        Assert.True(Likeness(shift) > Likeness(shift * 1.002f) && Likeness(shift) > Likeness(shift * 0.998f));
    }

    [Fact]
    public void Notes_share_the_time_of_their_pattern()
    {
        var notes = Note.Read("A4 - | . A5+A3!", beats: 4);
        Assert.Equal([new Note(0, 2, 1, 1), new Note(3, 1, 2, 1.4f), new Note(3, 1, 0.5f, 1.4f)], notes);
        Assert.Contains("H3", Assert.Throws<FormatException>(() => Note.Read("H3", 4)).Message);
    }
}
