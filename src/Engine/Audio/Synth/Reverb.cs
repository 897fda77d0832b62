namespace Embermoor.Engine;

/// <summary>A small reverb: a few delay lines of uneven length, followed by diffusion.</summary>
internal sealed class Reverb
{
    private static readonly int[] Walls = [1557, 1617, 1491, 1422, 1277, 1356];
    private static readonly int[] Blurs = [225, 556, 441];
    private readonly Delay[] _walls;
    private readonly Delay[] _blurs;
    private readonly float _size;

    /// <param name="size">From 0, dry, to 1, a cathedral.</param>
    /// <param name="side">The stereo channel, 0 or 1; the two sound slightly different.</param>
    public Reverb(float size, int side = 0)
    {
        _size = 0.7f + 0.27f * size;
        _walls = Array.ConvertAll(Walls, length => new Delay(length + side * 23));
        _blurs = Array.ConvertAll(Blurs, length => new Delay(length + side * 23));
    }

    public float Next(float sample)
    {
        var sum = 0f;
        foreach (var wall in _walls)
            sum += wall.Reflect(sample, _size);
        foreach (var blur in _blurs)
            sum = blur.Blur(sum);
        return sum * 0.05f;
    }

    /// <summary>The length of the reverb's tail.</summary>
    public static float LengthOf(float size) => size <= 0 ? 0 : 0.12f + 1.1f * size;

    private sealed class Delay(int length)
    {
        private readonly float[] _samples = new float[length];
        private int _at;
        private float _soft;

        public float Reflect(float sample, float size)
        {
            var old = _samples[_at];
            _soft += 0.65f * (old - _soft);
            Store(sample + _soft * size);
            return old;
        }

        public float Blur(float sample)
        {
            var old = _samples[_at];
            Store(sample + old * 0.5f);
            return old - sample;
        }

        private void Store(float sample)
        {
            _samples[_at] = sample;
            _at = _at + 1 == _samples.Length ? 0 : _at + 1;
        }
    }
}
