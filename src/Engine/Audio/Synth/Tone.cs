namespace Embermoor.Engine;

/// <summary>Waveforms: four basic ones, two kinds of noise, and a plucked string.</summary>
public enum Wave { Sine, Triangle, Saw, Square, Noise, Crackle, String }

/// <summary>One layer of a sound. Times in seconds, pitches and filters in Hz.</summary>
[Content]
public sealed class Tone
{
    public Wave Wave { get; set; }
    public float Volume { get; set; } = 1;

    /// <summary>The envelope: initial silence, then attack, hold and decay.</summary>
    public float Delay { get; set; }
    public float Attack { get; set; } = 0.002f;
    public float Hold { get; set; }
    public float Decay { get; set; } = 0.2f;

    /// <summary>Slides to <see cref="PitchTo"/> within <see cref="Slide"/> seconds, or over the whole tone
    /// if that is 0. An instrument's tones are written for the note A4.</summary>
    public float Pitch { get; set; } = 440;
    public float PitchTo { get; set; }
    public float Slide { get; set; }

    /// <summary>The vibrato's depth in semitones, and its rate in Hz.</summary>
    public float Vibrato { get; set; }
    public float VibratoSpeed { get; set; } = 5.5f;

    /// <summary>
    /// Makes a sine ring like metal or glass: a second sine at <see cref="RingRatio"/> times the pitch modulates it, with decaying depth.
    /// </summary>
    public float Ring { get; set; }
    public float RingRatio { get; set; } = 2;

    /// <summary>
    /// The cutoffs of the low-pass (<see cref="Low"/>, sliding to <see cref="LowTo"/>) and the high-pass (<see cref="High"/>); 0 is off.
    /// Peak is the resonance, 0 to 1.
    /// </summary>
    public float Low { get; set; }
    public float LowTo { get; set; }
    public float High { get; set; }
    public float Peak { get; set; }

    /// <summary>Distortion; 0 is none.</summary>
    public float Drive { get; set; }

    /// <summary>The number of unison voices, detuned by up to <see cref="Detune"/> semitones.</summary>
    public int Choir { get; set; } = 1;
    public float Detune { get; set; } = 0.12f;

    /// <summary>
    /// The number of repeats, <see cref="Every"/> seconds apart; <see cref="Loose"/> from 0 to 1 randomises their time, pitch and volume.
    /// </summary>
    public int Times { get; set; } = 1;
    public float Every { get; set; } = 0.1f;
    public float Loose { get; set; }

    internal float Length => Delay + Attack + Hold + Decay + (Times - 1 + Loose) * (Times > 1 ? Every : 0);
}
