using System.Numerics;

namespace Embermoor.Engine;

/// <summary>
/// Gives a flat land height: rocks rise along the upper edges and the sides of all clearings, and the ground drops at the lower ones.
/// A piece is two units long along x, and lies north of the edge.
/// </summary>
public sealed class GroundRim : PlantScatter
{
    private const float PieceLength = 2;

    /// <summary>Seen from above, an edge that faces further down than this is a lower one.</summary>
    private const float Lower = -0.3f;

    /// <summary>What lies at the lower edges; <see cref="PlantScatter.Plants"/> are for all others.</summary>
    public List<GroundPlant> Drops { get; set; } = [];

    /// <summary>How far a drop reaches. It is squeezed where the next clearing is nearer.</summary>
    public float DropDepth { get; set; } = 6;

    private protected override void Grow(Random random, Ground? ground)
    {
        if (ground == null)
            return;

        var (middle, half) = (OnMap(Vector2.Zero), Area / 2);
        foreach (var (from, to) in GroundEdge.Trace(ground, ground.OpenAt))
        {
            var at = (from + to) / 2;
            var length = Vector2.Distance(from, to);
            if (length < 0.1f || MathF.Abs(at.X - middle.X) > half.X || MathF.Abs(at.Y - middle.Y) > half.Y)
                continue;

            var outward = GroundEdge.Outward(ground.OpenAt, from, to);
            var isDrop = outward.Y < Lower;
            if (Pick(isDrop ? Drops : Plants, random) is not { } piece)
                continue;

            // Rocks at the sides are lower, or they would lean into the picture.
            var height = isDrop ? 1 : (0.8f + random.NextSingle() * 0.4f) * (0.6f + 0.4f * MathF.Max(0, outward.Y));
            var depth = isDrop ? Room(ground, at, outward) / DropDepth : 1;
            Add(piece.Template, Matrix4x4.CreateScale(length / PieceLength * 1.2f, height, depth)
                * Matrix4x4.CreateRotationY(MathF.Atan2(outward.X, outward.Y)) * Matrix4x4.CreateTranslation(at.X, 0, at.Y));
        }
    }

    private float Room(Ground ground, Vector2 from, Vector2 outward)
    {
        var room = 1f;
        while (room < DropDepth && ground.OpenAt(from + outward * (room + 1)) < 0)
            room++;
        return room;
    }
}
