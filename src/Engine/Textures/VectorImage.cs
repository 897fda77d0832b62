using SkiaSharp;

namespace Embermoor.Engine;

/// <summary>
/// A resolution-independent image: an icon, or a piece of the interface kit. It is rasterised at each size at which it is shown.
/// </summary>
public abstract class VectorImage(string name) : IDestroyable
{
    /// <summary>
    /// A scale tween would rasterise an image at every size on the way; beyond this many sizes the next larger one is scaled down.
    /// </summary>
    private const int MaxSizes = 16;

    private sealed class Painted
    {
        public float Width, Height;
        public bool Grey;

        /// <summary>Of the sprite; null before the first one.</summary>
        public int? Generation;
        public Sprite Sprite = null!;
        public Task<Texture>? Coming;
        public int ComingGeneration;
    }

    /// <summary>In pixels: the rectangle that was asked for, and what hangs over on each side.</summary>
    private readonly record struct Measure(int Width, int Height, int Left, int Bottom, int Right, int Top)
    {
        public int FullWidth => Left + Width + Right;
        public int FullHeight => Top + Height + Bottom;
    }

    private readonly List<Painted> _painted = [];

    public string Name { get; } = name;
    public bool IsDestroyed { get; private set; }

    /// <summary>
    /// For a large image that is made while the game runs: it is rasterised at its own size only, and into a texture that goes with it
    /// instead of staying in the atlas.
    /// </summary>
    public bool IsStandalone { get; init; }

    /// <summary>No worker is painting it, so showing it makes no frame wait.</summary>
    public bool IsPrepared => _painted.TrueForAll(painted => painted.Coming is not { IsCompleted: false });

    /// <summary>The authored size; only the aspect ratio matters.</summary>
    public abstract float Width { get; }
    public abstract float Height { get; }

    /// <summary>
    /// The sprite for a rectangle of this size in screen units. Call it on every draw: it is cached, and after a resize the new sprite is
    /// returned as soon as it is ready.
    /// </summary>
    public Sprite GetSprite(float width, float height, bool grey = false)
    {
        (width, height) = PaintedSize(width, height);
        var painted = Find(width, height, grey) ?? (_painted.Count >= MaxSizes ? Nearest(width, height, grey) : null);
        if (painted == null)
        {
            painted = Add(width, height, grey);
            Take(painted, PaintNow(painted));
        }

        return painted.Generation == Rendering.Generation ? painted.Sprite : Renewed(painted);
    }

    /// <summary>Starts painting in the background. For large images that will be needed soon.</summary>
    public void Prepare(float width, float height, bool grey = false)
    {
        (width, height) = PaintedSize(width, height);
        var painted = Find(width, height, grey) ?? Add(width, height, grey);
        if (painted.Generation != Rendering.Generation)
            Begin(painted);
    }

    /// <summary>Frees the pixels of a standalone image until it is shown again.</summary>
    public void Unload() => _painted.Clear();

    internal void Release()
    {
        IsDestroyed = true;
        _painted.Clear();
    }

    /// <summary>In screen units, within a rectangle from 0, 0 to width, height with y down. Called on any thread.</summary>
    private protected abstract void Paint(SKCanvas canvas, float width, float height);

    /// <summary>How far it is painted beyond the rectangle.</summary>
    private protected virtual Edges Overhang(float width, float height) => default;

    /// <summary>The left and right borders beside a stretchable middle; 0 when it must not be stretched.</summary>
    private protected virtual float SideBorder => 0;

    /// <summary>A quarter of a unit can't be seen, but would be painted.</summary>
    private (float, float) PaintedSize(float width, float height) => IsStandalone ? (Width, Height) : (
        SideBorder > 0 ? SideBorder * 2 + 4 : MathF.Max(1, MathF.Round(width * 4) / 4),
        MathF.Max(1, MathF.Round(height * 4) / 4));

    private Painted? Find(float width, float height, bool grey)
    {
        foreach (var known in _painted)
        {
            if (known.Width == width && known.Height == height && known.Grey == grey)
                return known;
        }

        return null;
    }

    private Painted Add(float width, float height, bool grey)
    {
        var added = new Painted { Width = width, Height = height, Grey = grey };
        _painted.Add(added);
        return added;
    }

    private Painted? Nearest(float width, float height, bool grey)
    {
        Painted? best = null;
        foreach (var known in _painted)
        {
            if (known.Grey == grey && (best == null || Misfit(known) < Misfit(best)))
                best = known;
        }

        return best;

        // Enlarging looks worse than shrinking.
        float Misfit(Painted p)
        {
            var difference = p.Width - width + p.Height - height;
            return difference < 0 ? difference * -4 : difference;
        }
    }

    /// <summary>The old sprite, until a worker has painted the new one. Without an old one it is worth waiting for.</summary>
    private Sprite Renewed(Painted painted)
    {
        var isBegun = Begin(painted);
        var coming = painted.Coming!;
        if (painted is { Generation: not null, Sprite.Texture.IsDropped: false } && (isBegun || !coming.IsCompleted))
            return painted.Sprite;

        var measure = Measured(painted.Width, painted.Height);
        var region = Allocate(measure);
        region.Copy(coming.Result);
        painted.Coming = null;
        return Take(painted, region);
    }

    /// <summary>False when a worker was already started for it.</summary>
    private bool Begin(Painted painted)
    {
        if (painted.Coming != null && painted.ComingGeneration == Rendering.Generation)
            return false;

        var measure = Measured(painted.Width, painted.Height);
        painted.ComingGeneration = Rendering.Generation;
        painted.Coming = Task.Run(() =>
        {
            var texture = new Texture(measure.FullWidth, measure.FullHeight);
            using var canvas = new TextureCanvas(texture);
            Paint(canvas.Canvas, measure, painted);
            return texture;
        });
        painted.Coming.ContinueWith(static _ => Rendering.NotifyPainted(), TaskScheduler.Default);
        return true;
    }

    private AtlasRegion PaintNow(Painted painted)
    {
        var measure = Measured(painted.Width, painted.Height);
        var region = Allocate(measure);
        using var canvas = region.Open();
        Paint(canvas.Canvas, measure, painted);
        return region;
    }

    private AtlasRegion Allocate(in Measure measure) => IsStandalone
        ? new AtlasRegion(new Texture(measure.FullWidth, measure.FullHeight), 0, 0, measure.FullWidth, measure.FullHeight)
        : Rendering.Atlas.Allocate(measure.FullWidth, measure.FullHeight);

    private Sprite Take(Painted painted, AtlasRegion region)
    {
        painted.Generation = Rendering.Generation;
        return painted.Sprite = Cut(region, Measured(painted.Width, painted.Height));
    }

    private Measure Measured(float width, float height)
    {
        var scale = Rendering.PixelsPerUnit;
        var over = Overhang(width, height);
        return new Measure(Math.Max(1, (int)MathF.Round(width * scale)), Math.Max(1, (int)MathF.Round(height * scale)),
            Whole(over.Left), Whole(over.Bottom), Whole(over.Right), Whole(over.Top));

        // Whole pixels on each side keep the frame itself on whole pixels.
        int Whole(float units) => (int)MathF.Ceiling(units * scale);
    }

    private void Paint(SKCanvas canvas, in Measure measure, Painted painted)
    {
        canvas.Translate(measure.Left, measure.Top);
        canvas.Scale(measure.Width / painted.Width, measure.Height / painted.Height);
        using var dull = painted.Grey ? new SKPaint { ColorFilter = SKColorFilter.CreateColorMatrix(Desaturate) } : null;
        if (painted.Grey)
            canvas.SaveLayer(dull);
        Paint(canvas, painted.Width, painted.Height);
        if (painted.Grey)
            canvas.Restore();
    }

    /// <summary>Grey with a touch of violet: the colour of everything disabled.</summary>
    private static readonly float[] Desaturate =
    [
        0.2f, 0.3f, 0.1f, 0, 0.08f,
        0.2f, 0.3f, 0.1f, 0, 0.07f,
        0.2f, 0.3f, 0.15f, 0, 0.12f,
        0, 0, 0, 1, 0,
    ];

    private Sprite Cut(AtlasRegion region, in Measure m)
    {
        float w = region.Page.Width, h = region.Page.Height, unit = 1 / Rendering.PixelsPerUnit;
        var side = SideBorder;
        return new Sprite(region.Page,
            region.Left / w, region.Top / h, (region.Left + region.Width) / w, (region.Top + region.Height) / h,
            m.FullWidth * unit, m.FullHeight * unit,
            side > 0 ? new Edges(m.Left * unit + side, 0, m.Right * unit + side, 0) : default,
            new Edges(m.Left * unit, m.Bottom * unit, m.Right * unit, m.Top * unit));
    }
}
