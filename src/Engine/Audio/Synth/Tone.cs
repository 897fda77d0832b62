namespace Embermoor.Engine;

/// <summary>What swings: five plain waves, two kinds of noise, and a plucked string.</summary>
public enum Wave { Sine, Triangle, Saw, Square, Noise, Crackle, String }

/// <summary>One layer of a sound. Times in seconds, pitches and filters in Hz.</summary>
[Content]
public sealed class Tone
{
    public Wave Wave { get; set; }
    public float Volume { get; set; } = 1;

    /// <summary>Silence before it, then rise, full strength, and the fall to silence.</summary>
    public float Delay { get; set; }
    public float Attack { get; set; } = 0.002f;
    public float Hold { get; set; }
    public float Decay { get; set; } = 0.2f;

    /// <summary>Slides to <see cref="PitchTo"/> within <see cref="Slide"/> seconds, or over the whole tone if that is 0. An instrument's tones are written for the note A4.</summary>
    public float Pitch { get; set; } = 440;
    public float PitchTo { get; set; }
    public float Slide { get; set; }

    /// <summary>How far the pitch sways, in semitones, and how often a second.</summary>
    public float Vibrato { get; set; }
    public float VibratoSpeed { get; set; } = 5.5f;

    /// <summary>Makes a sine ring like metal or glass: a second one at <see cref="RingRatio"/> times the pitch bends it, less and less.</summary>
    public float Ring { get; set; }
    public float RingRatio { get; set; } = 2;

    /// <summary>Lets through what is below <see cref="Low"/> (which slides to <see cref="LowTo"/>) and above <see cref="High"/>; 0 is off. Peak lifts the edge, 0 to 1.</summary>
    public float Low { get; set; }
    public float LowTo { get; set; }
    public float High { get; set; }
    public float Peak { get; set; }

    /// <summary>Above 0 it growls.</summary>
    public float Drive { get; set; }

    /// <summary>So many at once, out of tune by up to <see cref="Detune"/> semitones, sound like a crowd.</summary>
    public int Choir { get; set; } = 1;
    public float Detune { get; set; } = 0.12f;

    /// <summary>Again and again, <see cref="Every"/> seconds apart; <see cref="Loose"/> from 0 to 1 makes time, pitch and volume irregular.</summary>
    public int Times { get; set; } = 1;
    public float Every { get; set; } = 0.1f;
    public float Loose { get; set; }

    internal float Length => Delay + Attack + Hold + Decay + (Times - 1 + Loose) * (Times > 1 ? Every : 0);
}
