namespace Embermoor.Engine;

/// <summary>A range to pick random values from: <c>0.3 0.6</c>, or a constant: <c>0.5</c>.</summary>
public readonly record struct FloatRange(float Min, float Max)
{
    public static implicit operator FloatRange(float value) => new(value, value);

    public float Sample => VisualRandom.Range(Min, Max);

    public static FloatRange Parse(string text) =>
        ContentValues.TryReadNumbers(text.Split(' ', StringSplitOptions.RemoveEmptyEntries), out var numbers) && numbers.Length is 1 or 2
            ? new FloatRange(numbers[0], numbers[^1])
            : throw new FormatException($"one number, or the lowest and the highest, not \"{text}\"");
}
