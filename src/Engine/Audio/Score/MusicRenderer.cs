namespace Embermoor.Engine;

/// <summary>Renders one loop of a piece of music into samples.</summary>
internal sealed class MusicRenderer
{
    private readonly Music _music;
    private readonly float[] _left;
    private readonly float[] _right;
    private readonly float[] _toRoom;
    private readonly Random _hand = new(3);

    public MusicRenderer(Music music)
    {
        _music = music;
        var length = (int)(music.Length * Synth.Rate);
        _left = new float[length];
        _right = new float[length];
        _toRoom = new float[length];
    }

    /// <summary>Interleaved stereo.</summary>
    public float[] Render()
    {
        foreach (var instrument in _music.Instruments)
            Render(instrument);
        AddReverb();

        var both = new float[_left.Length * 2];
        for (var i = 0; i < _left.Length; i++)
        {
            both[2 * i] = _left[i];
            both[2 * i + 1] = _right[i];
        }

        return both;
    }

    private void Render(Instrument instrument)
    {
        // Notes repeat often, so each is rendered once.
        var made = new Dictionary<(float Pitch, float Held), float[]>();
        var start = 0f;
        foreach (var pattern in _music.Played)
        {
            foreach (var line in pattern.Lines)
            {
                if (line.Instrument != instrument.Name)
                    continue;

                foreach (var note in Note.Read(line.Notes, pattern.Beats))
                {
                    var key = (note.Pitch, instrument.Holds ? note.Length * 60 / _music.Tempo : 0);
                    if (!made.TryGetValue(key, out var samples))
                        made[key] = samples = RenderNote(instrument, key.Pitch, key.Item2);
                    // Slight random variation, so that it doesn't sound mechanical.
                    var late = _hand.NextSingle() * 0.012f;
                    var volume = note.Volume * line.Volume * instrument.Volume * (0.88f + 0.24f * _hand.NextSingle());
                    Mix(samples, (start + note.Start) * 60 / _music.Tempo + late, volume, instrument);
                }
            }

            start += pattern.Beats;
        }
    }

    private static float[] RenderNote(Instrument instrument, float pitch, float held)
    {
        var samples = new float[(int)((instrument.Tones.Max(tone => tone.Length) + held) * Synth.Rate) + 1];
        foreach (var tone in instrument.Tones)
            Synth.Add(tone, samples, pitch, held);
        return samples;
    }

    private void Mix(float[] samples, float time, float volume, Instrument instrument)
    {
        var left = volume * MathF.Sqrt((1 - instrument.Side) / 2);
        var right = volume * MathF.Sqrt((1 + instrument.Side) / 2);
        // What rings past the end wraps around to the beginning, so that the loop is seamless.
        var at = (int)(time * Synth.Rate) % _left.Length;
        foreach (var sample in samples)
        {
            _left[at] += sample * left;
            _right[at] += sample * right;
            _toRoom[at] += sample * volume * instrument.Room;
            at = at + 1 == _left.Length ? 0 : at + 1;
        }
    }

    private void AddReverb()
    {
        var left = new Reverb(_music.Room);
        var right = new Reverb(_music.Room, side: 1);
        // At the start of the loop the reverb must already hold the tail of its end.
        for (var i = Math.Max(0, _toRoom.Length - 4 * Synth.Rate); i < _toRoom.Length; i++)
        {
            left.Next(_toRoom[i]);
            right.Next(_toRoom[i]);
        }

        for (var i = 0; i < _toRoom.Length; i++)
        {
            _left[i] += left.Next(_toRoom[i]);
            _right[i] += right.Next(_toRoom[i]);
        }
    }
}
