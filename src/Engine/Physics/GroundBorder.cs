using System.Numerics;

namespace Embermoor.Engine;

/// <summary>Walls along the edge of all clearings of the ground on the same object, on the layer of that object.</summary>
public sealed class GroundBorder : Component
{
    private const float Side = 2, Thickness = 1;

    /// <summary>Shots pass over a border that is lower than they fly: a shore.</summary>
    public float Height { get; set; } = 6;

    /// <summary>Of the walls at both ends of the ground's crossings. Whoever it doesn't block can take them.</summary>
    public string CrossingLayer { get; set; } = "";

    protected override void OnStarted()
    {
        var ground = Get<Ground>()!;
        Trace(ground, at => MathF.Max(ground.OpenAt(at), ground.CrossingAt(at)), Object.Layer, isWanted: _ => true);
        if (ground.Crossings.Count > 0)
            Trace(ground, ground.OpenAt, LayerTable.Parse(CrossingLayer), isWanted: at => ground.CrossingAt(at) > -2 * Side);
    }

    /// <summary>Builds walls along the line where a place turns from open (above 0) to shut.</summary>
    private void Trace(Ground ground, Func<Vector2, float> openAt, int layer, Func<Vector2, bool> isWanted)
    {
        var count = (int)(ground.Width / Side);
        var start = new Vector2(Transform.Position.X, Transform.Position.Z) + ground.Middle - new Vector2(count * Side / 2);
        var open = new float[count + 1, count + 1];
        for (var x = 0; x <= count; x++)
        {
            for (var z = 0; z <= count; z++)
                open[x, z] = openAt(start + new Vector2(x, z) * Side);
        }

        Span<Vector2> ends = stackalloc Vector2[4];
        for (var x = 0; x < count; x++)
        {
            for (var z = 0; z < count; z++)
            {
                var found = 0;
                Cross(ends, ref found, (x, z), (x + 1, z));
                Cross(ends, ref found, (x + 1, z), (x + 1, z + 1));
                Cross(ends, ref found, (x + 1, z + 1), (x, z + 1));
                Cross(ends, ref found, (x, z + 1), (x, z));
                for (var i = 0; i + 1 < found; i += 2)
                {
                    if (isWanted(ends[i]))
                        Build(openAt, layer, ends[i], ends[i + 1]);
                }
            }
        }

        void Cross(Span<Vector2> ends, ref int found, (int X, int Z) from, (int X, int Z) to)
        {
            float a = open[from.X, from.Z], b = open[to.X, to.Z];
            if (a > 0 != b > 0)
                ends[found++] = start + Vector2.Lerp(new(from.X, from.Z), new(to.X, to.Z), a / (a - b)) * Side;
        }
    }

    private void Build(Func<Vector2, float> openAt, int layer, Vector2 from, Vector2 to)
    {
        var (centre, edge) = ((from + to) / 2, to - from);
        if (edge.LengthSquared() < 1e-4f)
            return;

        // Outside, so that its face is the edge.
        var outward = Vector2.Normalize(new Vector2(edge.Y, -edge.X));
        if (openAt(centre + outward) > openAt(centre - outward))
            outward = -outward;
        centre += outward * (Thickness / 2);
        var wall = new SceneObject("Wall", Object) { Layer = layer };
        wall.Transform.SetPositionAndRotation(
            new Vector3(centre.X, 0, centre.Y), Rotations.LookAlong(new Vector3(edge.X, 0, edge.Y), Quaternion.Identity));
        // No longer than its edge: an end that juts out at a corner would catch whoever slides along.
        wall.Add<BoxCollider>().Size = new Vector3(Thickness, Height, edge.Length());
    }
}
