using System.Numerics;

namespace Embermoor.Core.Balance;

/// <summary>Rounding and clamping for prices and progress.</summary>
public static class MathExt
{
    /// <summary>Rounds to the nearest whole number. A half is rounded to the nearest even number.</summary>
    public static int RoundToInt(double value) => (int)Math.Round(value);

    public static int FloorToInt(float value) => (int)MathF.Floor(value);

    /// <summary>Like Math.Clamp, but doesn't throw if the balance data has min and max the wrong way round.</summary>
    public static T Clamp<T>(T value, T min, T max) where T : INumber<T> => value < min ? min : value > max ? max : value;
}
