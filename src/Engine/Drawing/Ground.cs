using System.Numerics;

namespace Embermoor.Engine;

/// <summary>The ground of a region: its six colours, and where paths and paving lie. The one that was switched on last is drawn.</summary>
public sealed class Ground : Component
{
    private Texture? _plan;

    /// <summary>Dark and light of the grass, the paths and the paving.</summary>
    public Colour Grass { get; set; } = Colour.FromBits(0x324A4AFF);
    public Colour GrassLight { get; set; } = Colour.FromBits(0x678868FF);
    public Colour Earth { get; set; } = Colour.FromBits(0x45424FFF);
    public Colour EarthLight { get; set; } = Colour.FromBits(0x80777AFF);
    public Colour Stone { get; set; } = Colour.FromBits(0x42475AFF);
    public Colour StoneLight { get; set; } = Colour.FromBits(0x868C9CFF);

    /// <summary>The width of the square that is planned, and its middle measured from the object. What lies on its border goes on beyond.</summary>
    public float Width { get; set; } = 64;
    public Vector2 Middle { get; set; }

    /// <summary>Decides where damp and dry patches are.</summary>
    public int Seed { get; set; } = 3;

    public List<GroundPatch> Patches { get; set; } = [];

    /// <summary>Where one can walk, of any form and overlapping. Without any there are no borders.</summary>
    public List<GroundPatch> Clearings { get; set; } = [];

    /// <summary>The one that is drawn.</summary>
    public static Ground? Current => Runtime.Current.DrawSources.Grounds is [.., var last] ? last : null;

    internal Texture Plan => _plan ??= GroundPaint.Plan((x, z) => At(x + Middle.X, z + Middle.Y), Seed, Width, (int)Math.Clamp(Width * 4, 64, 1024));

    /// <summary>Trodden or paved, so that nothing grows there.</summary>
    public bool IsBare(Vector2 at)
    {
        var (path, paved) = At(at.X - Transform.Position.X, at.Y - Transform.Position.Z);
        return MathF.Max(path, paved) > 0.45f;
    }

    public bool IsPaved(Vector2 at) => At(at.X - Transform.Position.X, at.Y - Transform.Position.Z).Paved > 0.5f;

    /// <summary>How far a place lies within the clearings; below 0 it lies outside of them.</summary>
    public float OpenAt(Vector2 at)
    {
        at -= new Vector2(Transform.Position.X, Transform.Position.Z);
        var deepest = Clearings.Count == 0 ? float.MaxValue : float.MinValue;
        foreach (var clearing in Clearings)
            deepest = MathF.Max(deepest, clearing.Inside(at));
        return deepest;
    }

    private (float Path, float Paved) At(float x, float z)
    {
        float path = 0, paved = 0;
        foreach (var patch in Patches)
        {
            var depth = patch.DepthAt(new Vector2(x, z));
            if (patch.Paved)
                paved = MathF.Max(paved, depth);
            else
                path = MathF.Max(path, depth);
        }
        return (path, paved);
    }

    private protected override void EngineEnabled() => Runtime.Current.DrawSources.Grounds.Add(this);
    private protected override void EngineDisabled() => Runtime.Current.DrawSources.Grounds.Remove(this);
}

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

    internal float DepthAt(Vector2 at) => GroundPaint.Band(-Inside(at), 0, Soft);

    /// <summary>The way to its border, below 0 outside.</summary>
    internal float Inside(Vector2 at)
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
