/*
 * Keeps an inclusive pair of integers in order, and lets a plain int stand for a range of one
 * number.
 */
using System.Globalization;

namespace Embermoor.Core.Balance;

/// <summary>A range of whole numbers. Min and Max both belong to the range.</summary>
public readonly record struct IntRange
{
    public static readonly IntRange Zero = new(0, 0);

    public IntRange(int min, int max)
    {
        // Equal bounds pass: 5 and 5 give a valid range whose IsRange is false and whose text is
        // "5".
        ArgumentOutOfRangeException.ThrowIfGreaterThan(min, max);
        (Min, Max) = (min, max);
    }

    public int Min { get; }
    public int Max { get; }
    public bool IsRange => Min < Max;

    public static implicit operator IntRange(int value) => new(value, value);

    public override string ToString() =>
        IsRange ? string.Create(CultureInfo.InvariantCulture, $"({Min};{Max})") : Min.ToString(CultureInfo.InvariantCulture);
}
