using System.Numerics;

namespace Embermoor.Engine;

/// <summary>Blends light, fog and ground colours on its object as the camera moves from one region to the next.</summary>
public sealed class EnvironmentBlender : Component, ILateUpdate
{
    /// <summary>How wide the border between two regions is.</summary>
    private const float Blend = 16;

    [Content(Required = true)] private List<Region> _regions = null!;

    private MainLight _sun = null!;
    private Atmosphere _air = null!;
    private Ground _ground = null!;
    private float[] _weights = [];
    private Vector2 _seen = new(float.MaxValue);

    public void LateUpdate()
    {
        if (Camera.Main?.RayThrough(Screen.Size / 2).OnGround is not { } centre)
            return;

        var position = new Vector2(centre.X, centre.Z);
        if (Vector2.DistanceSquared(position, _seen) < 0.01f)
            return;

        _seen = position;
        Weigh();
        _sun.Colour = Mix(static region => region.Sun);
        (_air.Sky, _air.Earth, _air.Mist) = (
            Mix(static region => region.Sky), Mix(static region => region.Shade), Mix(static region => region.Mist));
        (_ground.Grass, _ground.GrassLight) = (Mix(static region => region.Grass), Mix(static region => region.GrassLight));
        (_ground.Earth, _ground.EarthLight) = (Mix(static region => region.Earth), Mix(static region => region.EarthLight));
        (_ground.Stone, _ground.StoneLight) = (Mix(static region => region.Stone), Mix(static region => region.StoneLight));
    }

    protected override void OnCreated()
    {
        (_sun, _air, _ground) = (Get<MainLight>()!, Get<Atmosphere>()!, Get<Ground>()!);
        _weights = new float[_regions.Count];
    }

    private void Weigh()
    {
        var nearest = float.MaxValue;
        for (var i = 0; i < _regions.Count; i++)
            nearest = MathF.Min(nearest, _weights[i] = _regions[i].DistanceTo(_seen));
        var all = 0f;
        for (var i = 0; i < _weights.Length; i++)
            all += _weights[i] = MathF.Max(0, 1 - (_weights[i] - nearest) / Blend);
        for (var i = 0; i < _weights.Length; i++)
            _weights[i] /= all;
    }

    private Colour Mix(Func<Region, Colour> part)
    {
        var sum = Vector3.Zero;
        for (var i = 0; i < _weights.Length; i++)
            sum += part(_regions[i]).Rgb * _weights[i];
        return new Colour(sum.X, sum.Y, sum.Z);
    }
}

/// <summary>The colours of a region. What is left out is as on the moor before the gate.</summary>
[Content]
public sealed class Region
{
    /// <summary>The centres of the region.</summary>
    public List<Vector2> Places { get; set; } = [];

    public Colour Sun { get; set; } = new(0.92f, 0.74f, 0.54f);

    /// <summary>Ambient light from above and from below.</summary>
    public Colour Sky { get; set; } = new(0.55f, 0.57f, 0.72f);
    public Colour Shade { get; set; } = new(0.3f, 0.26f, 0.38f);
    public Colour Mist { get; set; } = new(0.42f, 0.47f, 0.62f);

    /// <summary>Dark and light of the ground.</summary>
    public Colour Grass { get; set; } = Colour.FromBits(0x324A4AFF);
    public Colour GrassLight { get; set; } = Colour.FromBits(0x678868FF);
    public Colour Earth { get; set; } = Colour.FromBits(0x45424FFF);
    public Colour EarthLight { get; set; } = Colour.FromBits(0x80777AFF);
    public Colour Stone { get; set; } = Colour.FromBits(0x42475AFF);
    public Colour StoneLight { get; set; } = Colour.FromBits(0x868C9CFF);

    internal float DistanceTo(Vector2 position)
    {
        var nearest = float.MaxValue;
        foreach (var own in Places)
            nearest = MathF.Min(nearest, Vector2.Distance(own, position));
        return nearest;
    }
}
