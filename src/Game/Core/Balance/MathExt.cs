using System.Numerics;

namespace Embermoor.Core.Balance;

/// <summary>Whole numbers for prices and progress.</summary>
public static class MathExt
{
    /// <summary>A half goes to the even neighbour.</summary>
    public static int RoundToInt(double value) => (int)Math.Round(value);

    public static int FloorToInt(float value) => (int)MathF.Floor(value);

    /// <summary>Unlike the library's, takes limits that stand the wrong way round: balance data may.</summary>
    public static T Clamp<T>(T value, T min, T max) where T : INumber<T> => value < min ? min : value > max ? max : value;
}
