namespace Embermoor.Engine;

/// <summary>A short sound, described by its tones.</summary>
public sealed class Sound : AudioAsset
{
    public List<Tone> Tones { get; set; } = [];

    /// <summary>The reverb's room size, from 0 (dry) to 1 (a cathedral), and its volume.</summary>
    public float Room { get; set; }
    public float RoomVolume { get; set; } = 0.3f;

    /// <summary>For looping sounds: the loop length. What rings longer wraps around to the beginning.</summary>
    public float LoopLength { get; set; }

    private protected override float Measure() => LoopLength > 0 ? LoopLength : RingLength;

    internal override int Channels => 1;

    private float RingLength => (Tones.Count == 0 ? 0 : Tones.Max(tone => tone.Length)) + Reverb.LengthOf(Room);

    /// <summary>Ready by the time it is first played.</summary>
    protected internal override void OnLoaded() => Prepare();

    internal override short[] Render()
    {
        var sound = new float[(int)(RingLength * Synth.Rate) + 1];
        foreach (var tone in Tones)
            Synth.Add(tone, sound);
        Loudness.RemoveOffset(sound);
        if (Room > 0)
            AddReverb(sound);
        return Loudness.Normalize(LoopLength > 0 ? Wrap(sound) : sound, Volume);
    }

    private void AddReverb(float[] sound)
    {
        var room = new Reverb(Room);
        var fade = Synth.Rate / 10;
        for (var i = 0; i < sound.Length; i++)
            sound[i] += room.Next(sound[i]) * RoomVolume * Math.Min(1, (sound.Length - 1 - i) / (float)fade);
    }

    private float[] Wrap(float[] sound)
    {
        var loop = new float[(int)(LoopLength * Synth.Rate)];
        for (var i = 0; i < sound.Length; i++)
            loop[i % loop.Length] += sound[i];
        return loop;
    }
}
