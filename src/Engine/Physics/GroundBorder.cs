using System.Numerics;

namespace Embermoor.Engine;

/// <summary>Walls along the edge of all clearings of the ground on the same object, on the layer of that object.</summary>
public sealed class GroundBorder : Component
{
    private const float Thickness = 1, Thinnest = 0.15f, Bulge = 0.15f;

    /// <summary>Shots pass over a border that is lower than they fly: a shore.</summary>
    public float Height { get; set; } = 6;

    /// <summary>Of the walls at both ends of the ground's crossings. Whoever it doesn't block can take them.</summary>
    public string CrossingLayer { get; set; } = "";

    protected override void OnStarted()
    {
        var ground = Get<Ground>()!;
        Func<Vector2, float> openAt = at => MathF.Max(ground.OpenAt(at), ground.CrossingAt(at));
        foreach (var (from, to) in GroundEdge.Trace(ground, openAt))
            Build(openAt, Object.Layer, from, to);

        if (ground.Crossings.Count == 0)
            return;

        var layer = LayerTable.Parse(CrossingLayer);
        foreach (var (from, to) in GroundEdge.Trace(ground, ground.OpenAt))
        {
            if (ground.CrossingAt(from) > -2 * GroundEdge.Step)
                Build(ground.OpenAt, layer, from, to);
        }
    }

    private void Build(Func<Vector2, float> openAt, int layer, Vector2 from, Vector2 to)
    {
        var (centre, edge) = ((from + to) / 2, to - from);
        if (edge.LengthSquared() < 1e-4f)
            return;

        var outward = GroundEdge.Outward(openAt, from, to);

        // The edge is curved: a straight wall would cut off open ground.
        if (openAt(centre) is > Bulge and var bulge && edge.LengthSquared() > 4 * Bulge)
        {
            Build(openAt, layer, from, centre + outward * bulge);
            Build(openAt, layer, centre + outward * bulge, to);
            return;
        }

        // Outside, so that its face is the edge, and no thicker than the ground is shut there, or it would stand in the next clearing.
        var thickness = Thickness;
        while (thickness > Thinnest && (IsOpen(from) || IsOpen(centre) || IsOpen(to)))
            thickness /= 2;

        centre += outward * (thickness / 2);
        var wall = new SceneObject("Wall", Object) { Layer = layer };
        wall.Transform.SetPositionAndRotation(
            new Vector3(centre.X, 0, centre.Y), Rotations.LookAlong(new Vector3(edge.X, 0, edge.Y), Quaternion.Identity));
        // No longer than its edge: an end that juts out at a corner would catch whoever slides along.
        wall.Add<BoxCollider>().Size = new Vector3(thickness, Height, edge.Length());

        bool IsOpen(Vector2 place) => openAt(place + outward * thickness) > 0;
    }
}
