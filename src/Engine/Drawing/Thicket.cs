using System.Numerics;

namespace Embermoor.Engine;

/// <summary>Fills an area with trees or rocks wherever the ground has no clearing.</summary>
public sealed class Thicket : PlantScatter
{
    /// <summary>Low plants, used where a tall one would hide characters behind it.</summary>
    public List<GroundPlant> Low { get; set; } = [];

    /// <summary>From one to the next.</summary>
    public float Spacing { get; set; } = 2.4f;

    /// <summary>What it leaves free at the edge of a clearing.</summary>
    public float Gap { get; set; } = 0.8f;

    /// <summary>How deep it grows behind the edge of a clearing; nobody sees further.</summary>
    public float Reach { get; set; } = 12;

    /// <summary>How far behind a tall plant a character is hidden. What would fill the lower part of the picture needs more.</summary>
    public float Hides { get; set; } = 3.4f;

    /// <summary>It looks for a clearing at such steps; none is narrower.</summary>
    private const float Look = 1.7f;

    private protected override void Grow(Random random, Ground? ground)
    {
        if (ground == null)
            return;

        for (var x = -Area.X / 2; x < Area.X / 2; x += Spacing)
        {
            for (var z = -Area.Y / 2; z < Area.Y / 2; z += Spacing)
            {
                var at = new Vector2(x + random.NextSingle() * Spacing * 0.7f, z + random.NextSingle() * Spacing * 0.7f);
                var open = ground.OpenAt(OnMap(at));
                if (open > -Gap || open < -Reach || ground.CrossingAt(OnMap(at)) > -Gap / 2)
                    continue;

                if (Pick(HidesSomebody(ground, at) ? Low : Plants, random) is { } plant && plant.Suits(ground, OnMap(at)))
                    Plant(plant, at, random);
            }
        }
    }

    private bool HidesSomebody(Ground ground, Vector2 at)
    {
        for (var behind = Hides; behind > 0; behind -= Look)
        {
            if (ground.OpenAt(OnMap(at + new Vector2(0, behind))) > 0)
                return true;
        }

        return false;
    }
}
