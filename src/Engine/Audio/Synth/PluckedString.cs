namespace Embermoor.Engine;

/// <summary>A plucked string: an impulse that circulates in a delay line one period long and is damped on each pass.</summary>
internal sealed class PluckedString
{
    private const float Loss = 0.996f;
    private const float Plucked = 0.2f;
    private const float Softness = 0.6f;
    private readonly float[] _loop;
    private readonly float _tuning;
    private int _at;
    private float _last;
    private float _lastIn;
    private float _lastOut;

    public PluckedString(float pitch, int seed)
    {
        // Averaging two neighbours delays by half a sample; an all-pass makes up the rest of the fraction.
        var swing = Synth.Rate / pitch - 0.5f;
        var whole = Math.Max(2, (int)(swing - 0.1f));
        var rest = swing - whole;
        _tuning = (1 - rest) / (1 + rest);
        _loop = new float[whole];

        // Plucked at a fifth of its length, with a little scratch of the finger.
        var chance = new Random(seed + 5);
        var soft = 0f;
        for (var round = 0; round < 2; round++)
        {
            for (var i = 0; i < whole; i++)
            {
                var pull = i < whole * Plucked ? 1 - Plucked : -Plucked;
                _loop[i] = soft += Softness * (pull + 0.25f * (chance.NextSingle() - 0.5f) - soft);
            }
        }

        var middle = _loop.Average();
        for (var i = 0; i < whole; i++)
            _loop[i] -= middle;
    }

    public float Next()
    {
        var sample = _loop[_at];
        var damped = Loss * 0.5f * (sample + _last);
        _last = sample;
        _lastOut = _tuning * (damped - _lastOut) + _lastIn;
        _lastIn = damped;
        _loop[_at] = _lastOut;
        _at = _at + 1 == _loop.Length ? 0 : _at + 1;
        return sample;
    }
}
