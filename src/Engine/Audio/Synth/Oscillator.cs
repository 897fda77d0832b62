namespace Embermoor.Engine;

/// <summary>A periodic waveform. Discontinuities are smoothed over a sample, or high notes would alias.</summary>
internal struct Oscillator
{
    private readonly Wave _wave;
    private readonly float _ring;
    private readonly float _ringRatio;
    private readonly PluckedString? _string;
    private uint _noise;
    private float _phase;
    private float _ringPhase;
    private float _step;
    private float _crackle;

    public Oscillator(Tone tone, float pitch, int seed)
    {
        _wave = tone.Wave;
        _ring = tone.Ring;
        _ringRatio = tone.RingRatio;
        _noise = (uint)(seed + 1) * 2654435769;
        _phase = seed == 0 ? 0 : Random() * 0.5f + 0.5f;
        if (_wave == Wave.String)
            _string = new PluckedString(pitch, seed);
    }

    public void SetPitch(float pitch) => _step = Math.Min(pitch / Synth.Rate, 0.45f);

    public float Next(float strength)
    {
        _phase += _step;
        if (_phase >= 1)
            _phase -= 1;

        switch (_wave)
        {
            case Wave.Sine:
                if (_ring == 0)
                    return MathF.Sin(_phase * MathF.Tau);

                _ringPhase += _step * _ringRatio;
                _ringPhase -= MathF.Floor(_ringPhase);
                return MathF.Sin(_phase * MathF.Tau + _ring * strength * MathF.Sin(_ringPhase * MathF.Tau));
            case Wave.Triangle:
                return 4 * MathF.Abs(_phase - 0.5f) - 1;
            case Wave.Saw:
                return 2 * _phase - 1 - Corner(_phase);
            case Wave.Square:
                return (_phase < 0.5f ? 1 : -1) + Corner(_phase) - Corner((_phase + 0.5f) % 1);
            case Wave.Noise:
                return Random();
            case Wave.Crackle:
                // Single sparks; the pitch says how many a second.
                _crackle = (Random() + 1) * 0.5f < _step ? Random() * 3 : _crackle * 0.6f;
                return _crackle;
            default:
                return _string!.Next();
        }
    }

    private float Random()
    {
        _noise ^= _noise << 13;
        _noise ^= _noise >> 17;
        _noise ^= _noise << 5;
        return (int)_noise / (float)int.MaxValue;
    }

    private readonly float Corner(float phase)
    {
        if (phase < _step)
        {
            var t = phase / _step;
            return t + t - t * t - 1;
        }

        if (phase > 1 - _step)
        {
            var t = (phase - 1) / _step;
            return t * t + t + t + 1;
        }

        return 0;
    }
}
