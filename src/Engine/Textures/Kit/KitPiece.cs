using SkiaSharp;

namespace Embermoor.Engine;

/// <summary>How a piece of the interface kit looks at the moment. A piece without that look shows its normal one.</summary>
public enum PieceState { Normal, Hover, Down, Disabled, Chosen }

/// <summary>A painted piece of the interface kit in one state.</summary>
internal sealed class KitPiece : VectorImage
{
    private readonly KitLayer[] _layers;
    private readonly KitColours _colours;
    private readonly KitShape _shape;
    private readonly float _notch;
    private readonly Edges _overhang;

    public KitPiece(string name, KitDescription description, string state) : base(name)
    {
        (_shape, _notch, SideBorder, Width, Height) = (
            description.Shape, description.Notch, description.Border, description.Width, description.Height);
        _colours = description.ColoursIn(state);
        _layers = description.Layers.Where(layer => layer.IsIn(state)).ToArray();
        foreach (var layer in _layers)
            _overhang = Widest(_overhang, layer.Reach);
    }

    public override float Width { get; }
    public override float Height { get; }
    private protected override Edges Overhang(float width, float height) => _overhang;
    private protected override float SideBorder { get; }

    private protected override void Paint(SKCanvas canvas, float width, float height)
    {
        using var whole = KitPaths.Of(_shape, new SKRect(0, 0, width, height), _notch);
        foreach (var layer in _layers)
            layer.Paint(canvas, width, height, _colours, whole);
    }

    private static Edges Widest(Edges a, Edges b) =>
        new(MathF.Max(a.Left, b.Left), MathF.Max(a.Bottom, b.Bottom), MathF.Max(a.Right, b.Right), MathF.Max(a.Top, b.Top));
}
