using System.Numerics;

namespace Embermoor.Engine;

/// <summary>Children in cells of one size, row by row from the upper left.</summary>
public sealed class Grid : LayoutGroup
{
    /// <summary>0: as many as the width holds.</summary>
    public int Columns { get; set => Change(ref field, value); }
    public Vector2 CellSize { get; set => Change(ref field, value); } = new(111, 111);
    public Vector2 Spacing { get; set => Change(ref field, value); }

    internal override float Preferred(int axis)
    {
        var count = Count();
        var columns = ColumnsFor(count);
        var cells = axis == 0 ? (Columns > 0 ? Columns : columns) : (count + columns - 1) / columns;
        return PaddingAlong(axis) + Length(cells, axis);
    }

    internal override void Arrange(int axis)
    {
        var count = Count();
        var columns = ColumnsFor(count);
        var cells = axis == 0 ? Math.Min(columns, count) : (count + columns - 1) / columns;
        var start = (Inner[axis] - Length(cells, axis)) * Before(axis);
        var n = 0;
        for (var i = -1; Next(ref i) is { } child; n++)
            Put(child, axis, start + (axis == 0 ? n % columns : n / columns) * (CellSize[axis] + Spacing[axis]), CellSize[axis]);
    }

    private float Length(int cells, int axis) => cells * CellSize[axis] + Math.Max(0, cells - 1) * Spacing[axis];

    private int ColumnsFor(int count) => Columns > 0 ? Columns
        : Math.Clamp((int)((Inner.X + Spacing.X + 0.01f) / MathF.Max(1, CellSize.X + Spacing.X)), 1, Math.Max(1, count));

    private int Count()
    {
        var count = 0;
        for (var i = -1; Next(ref i) != null;)
            count++;
        return count;
    }
}
