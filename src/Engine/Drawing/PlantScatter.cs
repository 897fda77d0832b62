using System.Numerics;

namespace Embermoor.Engine;

/// <summary>Scatters plants or stones at seeded random positions around its object.</summary>
public abstract class PlantScatter : Component
{
    private StaticInstances? _copies;

    public List<GroundPlant> Plants { get; set; } = [];

    /// <summary>The sides of the area; without a depth it is square.</summary>
    public float Width { get; set; } = 40;
    public float Depth { get; set; }

    /// <summary>The same seed always gives the same result.</summary>
    public int Seed { get; set; } = 1;

    private protected Vector2 Area => new(Width, Depth > 0 ? Depth : Width);

    private protected Vector2 OnMap(Vector2 at) => at + new Vector2(Transform.Position.X, Transform.Position.Z);

    private protected abstract void Grow(Random random, Ground? ground);

    private protected static GroundPlant? Pick(List<GroundPlant> plants, Random random)
    {
        var which = random.NextSingle() * plants.Sum(plant => plant.Share);
        return plants.Find(plant => (which -= plant.Share) <= 0);
    }

    private protected void Plant(GroundPlant plant, Vector2 at, Random random)
    {
        var turn = Matrix4x4.CreateRotationY(random.NextSingle() * MathF.Tau);
        at = OnMap(at);
        var size = Matrix4x4.CreateScale(plant.Scale * (0.8f + random.NextSingle() * 0.45f));
        Add(plant.Template, size * turn * Matrix4x4.CreateTranslation(at.X, 0, at.Y));
    }

    private protected void Add(Template template, in Matrix4x4 place) => _copies!.Add(template, place);

    /// <summary>Not before the ground is there, and not without a window: plants are only drawn, and take long to place.</summary>
    protected override void OnStarted()
    {
        if (!Runtime.Current.DrawSources.IsShown)
            return;

        _copies = new StaticInstances(Object.Layer);
        Grow(new Random(Seed), Ground.Current);
        _copies.Show();
    }

    private protected override void EngineEnabled() => _copies?.Show();
    private protected override void EngineDisabled() => _copies?.Hide();
}

[Content]
public sealed class GroundPlant
{
    [Content(Required = true)]
    public Template Template { get; set; } = null!;
    public float Share { get; set; } = 1;

    /// <summary>Lies on paths and paving, not in the grass.</summary>
    public bool OnPaths { get; set; }

    /// <summary>Floats or stands in water, ice or fire. All others keep out of it.</summary>
    public bool InLiquid { get; set; }

    /// <summary>Multiplies its size.</summary>
    public float Scale { get; set; } = 1;

    internal bool Suits(Ground ground, Vector2 at) =>
        (InLiquid ? ground.LiquidAt(at) > 0.3f : ground.LiquidAt(at) < -0.1f) && !ground.IsDecked(at);
}
