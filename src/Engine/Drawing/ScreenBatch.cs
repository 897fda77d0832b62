using System.Numerics;

namespace Embermoor.Engine;

/// <summary>
/// Collects screen-space quads for one frame. Consecutive quads with the same texture and clip share a draw call. Later ones are on top.
/// </summary>
internal sealed class ScreenBatch
{
    /// <summary>The part of the screen that may be painted, in screen units.</summary>
    public readonly record struct Clip(float Left, float Bottom, float Right, float Top)
    {
        public static readonly Clip None = new(float.MinValue, float.MinValue, float.MaxValue, float.MaxValue);

        public bool IsEmpty => Right <= Left || Top <= Bottom;

        public Clip Within(in Clip other) =>
            new(MathF.Max(Left, other.Left), MathF.Max(Bottom, other.Bottom), MathF.Min(Right, other.Right), MathF.Min(Top, other.Top));
    }

    public record struct Run(Texture Texture, Clip Clip, int First, int Count);

    private readonly Stack<Clip> _clips = [];

    // Small at first: every health bar is a canvas with a batch of its own.
    private QuadBatch.Corner[] _corners = new QuadBatch.Corner[64];
    private Clip _clip = Clip.None;

    public List<Run> Runs { get; } = [];
    public Clip CurrentClip => _clip;

    /// <summary>The number of quads.</summary>
    public int Count { get; private set; }

    /// <summary>Upper left, lower left, lower right, upper right of each quad. Their z holds the desaturation.</summary>
    public ReadOnlySpan<QuadBatch.Corner> Corners => _corners.AsSpan(0, Count * 4);

    /// <summary>Transforms what is added from now on. Clips stay axis-aligned.</summary>
    public Matrix3x2 Matrix { get; set; } = Matrix3x2.Identity;

    public void Clear()
    {
        Count = 0;
        Runs.Clear();
        _clips.Clear();
        _clip = Clip.None;
        Matrix = Matrix3x2.Identity;
    }

    /// <summary>Narrows the visible part until <see cref="PopClip"/>.</summary>
    public void PushClip(float left, float bottom, float right, float top)
    {
        _clips.Push(_clip);
        _clip = _clip.Within(new Clip(left, bottom, right, top));
    }

    public void PopClip() => _clip = _clips.Pop();

    /// <param name="light">0 is alpha blending, 1 additive.</param>
    /// <param name="grey">1 takes all colour away.</param>
    public void Add(in Quad quad, float alpha = 1, float light = 0, float grey = 0)
    {
        if (_clip.IsEmpty || alpha <= 0)
            return;

        EnsureCapacity(1);
        Vector4 top = Mix(quad.TopColour, alpha, light), bottom = Mix(quad.BottomColour, alpha, light);
        var corners = _corners.AsSpan(Count * 4, 4);
        corners[0] = At(quad.Left, quad.Top, quad.U0, quad.V0, top, grey);
        corners[1] = At(quad.Left, quad.Bottom, quad.U0, quad.V1, bottom, grey);
        corners[2] = At(quad.Right, quad.Bottom, quad.U1, quad.V1, bottom, grey);
        corners[3] = At(quad.Right, quad.Top, quad.U1, quad.V0, top, grey);
        Join(quad.Texture, _clip, 1);
    }

    public void Add(ReadOnlySpan<Quad> quads, float alpha = 1, float light = 0, float grey = 0)
    {
        for (var i = 0; i < quads.Length; i++)
            Add(quads[i], alpha, light, grey);
    }

    /// <summary>Appends a batch that was filled earlier and has not changed since.</summary>
    public void Add(ScreenBatch ready)
    {
        EnsureCapacity(ready.Count);
        ready.Corners.CopyTo(_corners.AsSpan(Count * 4));
        foreach (var run in ready.Runs)
            Join(run.Texture, run.Clip, run.Count);
    }

    /// <summary>The corners of the quads that were added last, to be moved.</summary>
    public Span<QuadBatch.Corner> Latest(int count) => _corners.AsSpan((Count - count) * 4, count * 4);

    /// <summary>A piece of a sprite with four free corners, in any order around it.</summary>
    /// <param name="corners">Where they lie in the sprite's rectangle, from 0, 0 in its lower left to 1, 1.</param>
    public void AddPiece(Sprite sprite, Vector2 lowerLeft, Vector2 size, ReadOnlySpan<Vector2> corners, in Colour colour, float alpha = 1)
    {
        if (_clip.IsEmpty || alpha <= 0)
            return;

        EnsureCapacity(1);
        var mixed = Mix(colour, alpha, 0);
        for (var i = 0; i < 4; i++)
        {
            var position = lowerLeft + size * corners[i];
            _corners[Count * 4 + i] = At(position.X, position.Y, sprite.U0 + (sprite.U1 - sprite.U0) * corners[i].X,
                sprite.V1 + (sprite.V0 - sprite.V1) * corners[i].Y, mixed, 0);
        }

        Join(sprite.Texture, _clip, 1);
    }

    private void EnsureCapacity(int quads)
    {
        while ((Count + quads) * 4 > _corners.Length)
            Array.Resize(ref _corners, _corners.Length * 2);
    }

    private void Join(Texture texture, in Clip clip, int count)
    {
        if (Runs.Count > 0 && Runs[^1] is var last && last.Texture == texture && last.Clip == clip)
            Runs[^1] = last with { Count = last.Count + count };
        else
            Runs.Add(new Run(texture, clip, Count, count));
        Count += count;
    }

    private QuadBatch.Corner At(float x, float y, float u, float v, Vector4 colour, float grey) => new()
    {
        Position = new Vector3(Vector2.Transform(new Vector2(x, y), Matrix), grey),
        Texture = new Vector2(u, v),
        Colour = colour,
    };

    private static Vector4 Mix(in Colour colour, float alpha, float light) =>
        new(colour.Rgb * (colour.A * alpha), colour.A * alpha * (1 - light));
}
