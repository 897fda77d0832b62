using System.Numerics;

namespace Embermoor.Engine;

/// <summary>Scatters grass, flowers and pebbles over the ground: sparse where fights happen, dense around them.</summary>
public sealed class GroundCover : PlantScatter
{
    /// <summary>How many there are.</summary>
    public int Count { get; set; } = 300;

    /// <summary>Within this distance only a third stays, so that a fight is easy to read.</summary>
    public float Calm { get; set; } = 7;

    /// <summary>The calm places, measured from the object: its own place alone, unless said otherwise.</summary>
    public List<Vector2> CalmPlaces { get; set; } = [Vector2.Zero];

    /// <summary>How far outside the clearings it grows. Deep in a thicket nobody sees the grass; over water one sees further.</summary>
    public float Reach { get; set; } = 3;

    private protected override void Grow(Random random, Ground? ground)
    {
        for (var i = 0; i < Count; i++)
        {
            var at = new Vector2(random.NextSingle() - 0.5f, random.NextSingle() - 0.5f) * Area;
            var plant = Pick(Plants, random);
            var stays = random.Next(3) == 0 || CalmPlaces.TrueForAll(position => Vector2.Distance(position, at) >= Calm);
            if (stays && plant != null && (ground == null || Fits(plant, ground, OnMap(at))))
                Plant(plant, at, random);
        }
    }

    private bool Fits(GroundPlant plant, Ground ground, Vector2 at) =>
        ground.OpenAt(at) >= -Reach && ground.IsBare(at) == plant.OnPaths && plant.Suits(ground, at);
}
