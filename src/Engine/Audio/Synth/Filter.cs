namespace Embermoor.Engine;

/// <summary>A low-pass and high-pass filter that stays stable while its cutoff moves.</summary>
internal struct Filter(float peak)
{
    private readonly float _damping = 1.41f - 1.3f * Math.Clamp(peak, 0, 1);
    private float _edge;
    private float _a;
    private float _b;

    public void SetCutoff(float frequency) => _edge = MathF.Tan(MathF.PI * Math.Clamp(frequency, 10, Synth.Rate * 0.45f) / Synth.Rate);

    public float LowPass(float sample)
    {
        Split(sample, out var low, out _);
        return low;
    }

    public float HighPass(float sample)
    {
        Split(sample, out _, out var high);
        return high;
    }

    private void Split(float sample, out float low, out float high)
    {
        high = (sample - (_damping + _edge) * _a - _b) / (1 + _edge * (_edge + _damping));
        var band = _edge * high + _a;
        _a = _edge * high + band;
        low = _edge * band + _b;
        _b = _edge * band + low;
    }
}
