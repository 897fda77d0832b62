using System.Numerics;
using Embermoor.Engine;

namespace Embermoor.Modes.LocationMap.Charts;

/// <summary>
/// The part of the ground that a chart shows, divided into cells of one world unit. Also converts world positions to chart positions.
/// </summary>
public sealed class ChartGrid
{
    /// <summary>Screen units for each world unit. Less for the depth, which the battle camera also foreshortens.</summary>
    public static readonly Vector2 Scale = new(11, 7.5f);

    private static readonly Vector2 Margin = new(30, 26), Smallest = new(150, 120);

    public ChartGrid(IReadOnlyList<GroundPatch> clearings)
    {
        var boxes = clearings.Select(Bounds).ToList();
        var low = boxes.Select(box => box.Low).Aggregate(Vector2.Min);
        var high = boxes.Select(box => box.High).Aggregate(Vector2.Max);
        var size = Vector2.Max(high - low + Margin * 2, Smallest);
        Corner = Vector2.Round((low + high - size) / 2);
        (Columns, Rows) = ((int)size.X, (int)size.Y);
    }

    /// <summary>The south-western corner, in world units.</summary>
    public Vector2 Corner { get; }
    public int Columns { get; }
    public int Rows { get; }
    public int Count => Columns * Rows;
    public Vector2 ChartSize => new Vector2(Columns, Rows) * Scale;

    public static Vector2 OnGround(Vector3 position) => new(position.X, position.Z);

    public static (Vector2 Low, Vector2 High) Bounds(GroundPatch patch)
    {
        var reach = new Vector2(patch.Width, MathF.Max(patch.Width, patch.Depth)) / 2;
        return (patch.Points.Aggregate(Vector2.Min) - reach, patch.Points.Aggregate(Vector2.Max) + reach);
    }

    /// <summary>Converts a ground position to the distance from the chart's lower left corner, in screen units.</summary>
    public Vector2 OnChart(Vector2 place) => (place - Corner) * Scale;

    /// <summary>The index of the cell at a ground position. Positions outside of the grid get the nearest cell.</summary>
    public int CellAt(Vector2 place) =>
        Math.Clamp((int)(place.Y - Corner.Y), 0, Rows - 1) * Columns + Math.Clamp((int)(place.X - Corner.X), 0, Columns - 1);

    public Vector2 CentreOf(int cell) => Corner + new Vector2(cell % Columns + 0.5f, cell / Columns + 0.5f);

    public IEnumerable<int> CellsWithin(Vector2 low, Vector2 high)
    {
        var (first, last) = (CellAt(low), CellAt(high));
        for (var row = first / Columns; row <= last / Columns; row++)
        {
            for (var column = first % Columns; column <= last % Columns; column++)
                yield return row * Columns + column;
        }
    }

    /// <summary>For each cell, the approximate distance in world units to the nearest cell that is chosen.</summary>
    public float[] DistancesTo(Func<int, bool> isChosen)
    {
        var distances = new float[Count];
        for (var cell = 0; cell < Count; cell++)
            distances[cell] = isChosen(cell) ? 0 : Count;

        for (var cell = 0; cell < Count; cell++)
            Relax(cell, -1);
        for (var cell = Count - 1; cell >= 0; cell--)
            Relax(cell, 1);
        return distances;

        void Relax(int cell, int side)
        {
            Try(cell, side, 0, 1);
            Try(cell, 0, side, 1);
            Try(cell, 1, side, 1.4f);
            Try(cell, -1, side, 1.4f);
        }

        void Try(int cell, int x, int y, float way)
        {
            var (column, row) = (cell % Columns + x, cell / Columns + y);
            if (column >= 0 && column < Columns && row >= 0 && row < Rows)
                distances[cell] = MathF.Min(distances[cell], distances[row * Columns + column] + way);
        }
    }
}
