using System.Numerics;

namespace Embermoor.Engine;

/// <summary>Strews grass, flowers and pebbles over the ground of the same object: little in the middle, most at the edges.</summary>
public sealed class GroundCover : Component
{
    public List<GroundPlant> Plants { get; set; } = [];

    /// <summary>How many, in a square of this width.</summary>
    public int Count { get; set; } = 300;
    public float Width { get; set; } = 40;

    /// <summary>Within this distance of the middle only a third stays, so that a fight is easy to read.</summary>
    public float Calm { get; set; } = 7;

    /// <summary>The same number always grows the same way.</summary>
    public int Seed { get; set; } = 1;

    protected override void OnCreated()
    {
        var random = new Random(Seed);
        var ground = Get<Ground>();
        var all = Plants.Sum(plant => plant.Share);
        for (var i = 0; i < Count; i++)
        {
            var at = new Vector2(random.NextSingle() - 0.5f, random.NextSingle() - 0.5f) * Width;
            var which = random.NextSingle() * all;
            var plant = Plants.Find(plant => (which -= plant.Share) <= 0);
            var (turn, size, stays) = (random.NextSingle() * MathF.Tau, 0.8f + random.NextSingle() * 0.45f, random.Next(3) == 0);
            if (plant == null || at.Length() < Calm && !stays || ground?.IsBare(at) is { } bare && bare != plant.OnPaths)
                continue;
            var copy = plant.Template.Spawn(Object);
            copy.Transform.LocalPosition = new Vector3(at.X, 0, at.Y);
            copy.Transform.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, turn);
            copy.Transform.LocalScale *= size;
        }
    }
}

[Content]
public sealed class GroundPlant
{
    [Content(Required = true)]
    public Template Template { get; set; } = null!;
    public float Share { get; set; } = 1;

    /// <summary>Lies on paths and paving, not in the grass.</summary>
    public bool OnPaths { get; set; }
}
