using System.Numerics;

namespace Embermoor.Engine;

/// <summary>A path along a line, or a place with one point only.</summary>
[Content]
public sealed class GroundPatch
{
    /// <summary>Pairs of x and z, measured from the object of the ground.</summary>
    public List<Vector2> Points { get; set; } = [];
    public float Width { get; set; } = 4;

    /// <summary>The width along z, of a place with one point; 0 makes it round.</summary>
    public float Depth { get; set; }

    /// <summary>How far the border is torn.</summary>
    public float Soft { get; set; } = 1.6f;

    /// <summary>Cobbles instead of trodden earth.</summary>
    public bool Paved { get; set; }

    /// <summary>Planks or rails along x, laid end to end along the points. The ground beneath stays what it is, water too.</summary>
    public Template? Deck { get; set; }

    /// <summary>The length of one piece of the deck. Pieces are stretched a little to fit.</summary>
    public float DeckLength { get; set; } = 4;

    /// <param name="fillsBends">A stretch runs on past a bend, so that no wedge is missing on its outer side.</param>
    internal void LayDeck(StaticInstances copies, Vector3 origin, bool fillsBends)
    {
        for (var i = 1; Deck != null && i < Points.Count; i++)
        {
            var line = Points[i] - Points[i - 1];
            if (fillsBends && i + 1 < Points.Count)
            {
                var (along, next) = (Vector2.Normalize(line), Vector2.Normalize(Points[i + 1] - Points[i]));
                line += along * (MathF.Abs(along.X * next.Y - along.Y * next.X) * Width / 2);
            }
            var count = Math.Max(1, (int)MathF.Round(line.Length() / DeckLength));
            var shape = Matrix4x4.CreateScale(line.Length() / count / DeckLength, 1, 1)
                * Matrix4x4.CreateRotationY(MathF.Atan2(-line.Y, line.X));
            for (var piece = 0; piece < count; piece++)
            {
                var at = Points[i - 1] + line * ((piece + 0.5f) / count);
                // Stretches overlap at a bend, and would flicker at the same height.
                copies.Add(Deck, shape * Matrix4x4.CreateTranslation(origin + new Vector3(at.X, i % 2 * 0.02f, at.Y)));
            }
        }
    }

    internal float DepthAt(Vector2 at) => GroundPaint.Band(-Inside(at), 0, Soft);

    /// <summary>The way to its border, below 0 outside.</summary>
    public float Inside(Vector2 at)
    {
        var nearest = float.MaxValue;
        if (Points.Count == 1)
        {
            var away = at - Points[0];
            nearest = (Depth > 0 ? away with { Y = away.Y * Width / Depth } : away).Length();
        }
        for (var i = 1; i < Points.Count; i++)
        {
            Vector2 from = Points[i - 1], line = Points[i] - from;
            var along = Math.Clamp(Vector2.Dot(at - from, line) / MathF.Max(line.LengthSquared(), 1e-6f), 0, 1);
            nearest = MathF.Min(nearest, Vector2.Distance(at, from + line * along));
        }
        return Width / 2 - nearest;
    }
}
