using System.Numerics;

namespace Embermoor.Engine;

/// <summary>
/// Values over time: <c>0 0 0 0, 0.1 0 -0.08 0 QuadOut, 0.3 0 0 0</c>. Each key has a time, three numbers and optionally the easing that
/// leads to it. One number stands for all three. A value without a time is constant.
/// </summary>
public sealed class Keyframes
{
    private readonly record struct Key(float Time, Vector3 Value, Ease Ease);

    private readonly List<Key> _keys = [];

    private Keyframes() { }

    public static Keyframes Parse(string text)
    {
        var keys = new Keyframes();
        var parts = text.Split(',', StringSplitOptions.TrimEntries);
        foreach (var part in parts)
        {
            var words = part.Split(' ', StringSplitOptions.RemoveEmptyEntries).ToList();
            var ease = Ease.SineInOut;
            if (words.Count > 1 && char.IsLetter(words[^1][0]))
            {
                ease = Ease.Parse(words[^1]);
                words.RemoveAt(words.Count - 1);
            }

            var isRead = ContentValues.TryReadNumbers(words, out var numbers);
            if (parts.Length == 1 && numbers.Length is 1 or 3)
                numbers = [0, .. numbers];
            if (!isRead || numbers.Length is not (2 or 4) || keys._keys.Count > 0 && numbers[0] < keys._keys[^1].Time)
                throw new FormatException($"a time and one or three numbers for each key, with rising times; not \"{part}\"");

            keys._keys.Add(
                new Key(numbers[0], numbers.Length == 2 ? new Vector3(numbers[1]) : new Vector3(numbers[1], numbers[2], numbers[3]), ease));
        }

        return keys;
    }

    public Vector3 At(float time)
    {
        var next = Reached(time);
        if (next == 0)
            return _keys[0].Value;

        if (next == _keys.Count)
            return _keys[^1].Value;

        var (from, to) = (_keys[next - 1], _keys[next]);
        return from.Value + (to.Value - from.Value) * to.Ease.At((time - from.Time) / (to.Time - from.Time));
    }

    /// <summary>The value of the last key reached, without interpolation.</summary>
    public bool IsOnAt(float time) => _keys[Math.Max(0, Reached(time) - 1)].Value.X >= 0.5f;

    /// <summary>The number of keys up to a time.</summary>
    private int Reached(float time)
    {
        var count = 0;
        while (count < _keys.Count && _keys[count].Time <= time)
            count++;
        return count;
    }
}
