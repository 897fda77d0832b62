namespace Workbook.Cells;

internal static class ColumnLetters
{
    private const int Count = 26;

    /// <summary>0 is "A", 26 is "AA".</summary>
    public static string Of(int index) => (index < Count ? "" : Of(index / Count - 1)) + (char)('A' + index % Count);

    /// <summary>"B12" lies in column 1. No spreadsheet needs a fourth letter, and a longer name would give any number.</summary>
    public static int IndexOf(string cell) =>
        cell.TakeWhile(char.IsAsciiLetterUpper).Take(4).Aggregate(0, (number, letter) => number * Count + letter - 'A' + 1) - 1;
}
