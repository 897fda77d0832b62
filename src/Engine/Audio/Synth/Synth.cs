namespace Embermoor.Engine;

/// <summary>Turns tones into samples. The same tone always gives the same samples.</summary>
internal static class Synth
{
    public const int Rate = 44100;

    /// <summary>Pitch and filters are updated once per this many samples.</summary>
    private const int Block = 16;

    /// <summary>Adds a tone to <paramref name="into"/>; what goes past the end is cut.</summary>
    /// <param name="pitch">Factor on the authored pitch.</param>
    /// <param name="held">Added to the tone's own hold: how long a key is pressed.</param>
    public static void Add(Tone tone, Span<float> into, float pitch = 1, float held = 0)
    {
        var chance = new Random(17);
        for (var i = 0; i < tone.Times; i++)
        {
            var loose = i == 0 ? 0 : tone.Loose;
            var start = tone.Delay + (i + loose * chance.NextSingle()) * tone.Every;
            var bend = MathF.Pow(2, loose * (chance.NextSingle() - 0.5f));
            var volume = tone.Volume * (1 - loose * 0.7f * chance.NextSingle());
            var from = Math.Min((int)(start * Rate), into.Length);
            AddOnce(tone, into[from..], pitch * bend, held, volume, i);
        }
    }

    private static void AddOnce(Tone tone, Span<float> into, float pitch, float held, float volume, int seed)
    {
        var length = tone.Attack + tone.Hold + held + tone.Decay;
        var count = Math.Min((int)(length * Rate), into.Length);
        var slide = tone.Slide > 0 ? tone.Slide : length;
        var waves = new Oscillator[Math.Max(1, tone.Choir)];
        for (var i = 0; i < waves.Length; i++)
            waves[i] = new Oscillator(tone, tone.Pitch * pitch, seed * 31 + i);

        var low = new Filter(tone.Peak);
        var high = new Filter(0);
        volume /= MathF.Sqrt(waves.Length);
        for (var i = 0; i < count; i++)
        {
            var time = i / (float)Rate;
            if (i % Block == 0)
            {
                var progress = Math.Min(1, time / slide);
                var now = Glide(tone.Pitch, tone.PitchTo, progress) * pitch
                    * Semitones(tone.Vibrato * MathF.Sin(MathF.Tau * tone.VibratoSpeed * time));
                for (var w = 0; w < waves.Length; w++)
                    waves[w].SetPitch(now * Semitones(Spread(w, waves.Length) * tone.Detune));
                low.SetCutoff(Glide(tone.Low, tone.LowTo, progress));
                high.SetCutoff(tone.High);
            }

            var strength = Envelope(tone, time, held);
            var sample = 0f;
            for (var w = 0; w < waves.Length; w++)
                sample += waves[w].Next(strength);
            if (tone.Low > 0)
                sample = low.LowPass(sample);
            if (tone.High > 0)
                sample = high.HighPass(sample);
            sample *= strength;
            if (tone.Drive > 0)
                sample = MathF.Tanh(sample * (1 + tone.Drive * 8)) / (1 + tone.Drive);
            into[i] += sample * volume;
        }
    }

    private static float Envelope(Tone tone, float time, float held)
    {
        if (time < tone.Attack)
            return time / tone.Attack;

        var falling = time - tone.Attack - tone.Hold - held;
        if (falling <= 0)
            return 1;

        // Falls by 60 dB, and in a straight line to nothing at the very end, so that it never clicks.
        var progress = falling / tone.Decay;
        return MathF.Exp(-6.9f * progress) * Math.Min(1, (1 - progress) * 20);
    }

    private static float Glide(float from, float to, float progress) => to > 0 && from > 0 ? from * MathF.Pow(to / from, progress) : from;
    private static float Spread(int index, int count) => count == 1 ? 0 : 2f * index / (count - 1) - 1;
    public static float Semitones(float steps) => steps == 0 ? 1 : MathF.Pow(2, steps / 12);
}
