using System.Globalization;

namespace Playtest.Yardsticks;

/// <summary>A measure of pace or economy, and the range that the game is tuned to keep it in.</summary>
/// <param name="Measure">NaN for what never happened.</param>
internal sealed record Yardstick(string Name, double Least, double Most, Func<GameRecord, double> Measure)
{
    public bool Holds(double value) => value >= Least && value <= Most;

    public void Print(double value)
    {
        var range = Least <= 0 ? $"at most {Most}" : double.IsInfinity(Most) ? $"at least {Least}" : $"{Least} to {Most}";
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{Name}: {value:0.##} ({range}{(Holds(value) ? "" : ", MISSED")})"));
    }
}
