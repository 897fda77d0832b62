namespace Embermoor.Engine;

/// <summary>Lays children out in a row or a column.</summary>
public abstract class LayoutLine : LayoutGroup
{
    private readonly int _axis;

    private protected LayoutLine(int axis) => _axis = axis;

    public float Spacing { get; set => Change(ref field, value); }

    /// <summary>Children are stretched along the cross axis.</summary>
    public bool Stretch { get; set => Change(ref field, value); }

    /// <summary>Children that don't fit move together, at last over each other like cards in a hand, instead of leaving the line.</summary>
    public bool ClosesUp { get; set => Change(ref field, value); }

    internal override float Preferred(int axis)
    {
        float sum = 0, most = 0;
        var count = 0;
        for (var i = -1; Next(ref i) is { } child; count++)
        {
            var length = Wanted(child, axis);
            sum += length;
            most = MathF.Max(most, length);
        }

        return PaddingAlong(axis) + (axis == _axis ? sum + Spacing * Math.Max(0, count - 1) : most);
    }

    internal override void Arrange(int axis)
    {
        var inner = Inner[axis];
        if (axis != _axis)
        {
            for (var i = -1; Next(ref i) is { } child;)
            {
                var thickness = Stretch ? inner : Wanted(child, axis);
                if (axis == 0 && thickness > inner && Yields(child, axis))
                    thickness = MathF.Max(inner, child.AuthoredSize.X);
                Put(child, axis, (inner - thickness) * Before(axis), thickness);
            }

            return;
        }

        var free = inner - (Preferred(axis) - PaddingAlong(axis));
        float shares = 0, yielding = 0;
        var count = 0;
        for (var i = -1; Next(ref i) is { } child; count++)
        {
            shares += ShareOf(child);
            if (free < 0 && Yields(child, axis))
                yielding += Wanted(child, axis);
        }

        var spacing = Spacing;
        if (ClosesUp && free < 0 && count > 1)
            (spacing, free, yielding) = (spacing + free / (count - 1), 0, 0);

        var from = shares > 0 || yielding > 0 ? 0 : free * Before(axis);
        for (var i = -1; Next(ref i) is { } child;)
        {
            var length = Wanted(child, axis);
            if (yielding > 0)
                length = Yields(child, axis) ? MathF.Max(0, length * (1 + free / yielding)) : length;
            else if (shares > 0)
                length = MathF.Max(0, length + free * ShareOf(child) / shares);
            Put(child, axis, from, length);
            from += length + spacing;
        }
    }

    /// <summary>Stretched and weighted children ignore their current size, or they could never shrink again.</summary>
    private float Wanted(Rectangle child, int axis) =>
        LayoutQueue.Preferred(child, axis, own: axis == _axis ? ShareOf(child) <= 0 : !Stretch);

    /// <summary>Labels that can shrink do so before anything overflows, which long translations need.</summary>
    private static bool Yields(Rectangle child, int axis)
    {
        if (axis == 0 && child.Parts.Element?.GrowsWith != null)
            return true;

        foreach (var graphic in child.Parts.Graphics)
        {
            if (graphic.Yields)
                return true;
        }

        return false;
    }

    private static float ShareOf(Rectangle child) => child.Parts.Element?.Share ?? 0;
}

/// <summary>Children from left to right.</summary>
public sealed class Row : LayoutLine
{
    public Row() : base(0) => AlignY = AlignY.Middle;
}

/// <summary>Children from top to bottom.</summary>
public sealed class Column : LayoutLine
{
    public Column() : base(1) => AlignX = AlignX.Centre;
}
