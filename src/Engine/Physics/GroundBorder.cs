using System.Numerics;

namespace Embermoor.Engine;

/// <summary>Walls along the edge of all clearings of the ground on the same object, on the layer of that object.</summary>
public sealed class GroundBorder : Component
{
    private const float Side = 2, Thickness = 1;

    /// <summary>Shots pass over a border that is lower than they fly: a shore.</summary>
    public float Height { get; set; } = 6;

    protected override void OnStarted()
    {
        var ground = Get<Ground>()!;
        var count = (int)(ground.Width / Side);
        var start = new Vector2(Transform.Position.X, Transform.Position.Z) + ground.Middle - new Vector2(count * Side / 2);
        var open = new float[count + 1, count + 1];
        for (var x = 0; x <= count; x++)
            for (var z = 0; z <= count; z++)
                open[x, z] = ground.OpenAt(start + new Vector2(x, z) * Side);

        Span<Vector2> crossings = stackalloc Vector2[4];
        for (var x = 0; x < count; x++)
            for (var z = 0; z < count; z++)
            {
                var found = 0;
                Cross(crossings, ref found, (x, z), (x + 1, z));
                Cross(crossings, ref found, (x + 1, z), (x + 1, z + 1));
                Cross(crossings, ref found, (x + 1, z + 1), (x, z + 1));
                Cross(crossings, ref found, (x, z + 1), (x, z));
                for (var i = 0; i + 1 < found; i += 2)
                    Build(ground, crossings[i], crossings[i + 1]);
            }

        void Cross(Span<Vector2> crossings, ref int found, (int X, int Z) from, (int X, int Z) to)
        {
            float a = open[from.X, from.Z], b = open[to.X, to.Z];
            if (a > 0 != b > 0)
                crossings[found++] = start + Vector2.Lerp(new(from.X, from.Z), new(to.X, to.Z), a / (a - b)) * Side;
        }
    }

    private void Build(Ground ground, Vector2 from, Vector2 to)
    {
        var (centre, edge) = ((from + to) / 2, to - from);
        if (edge.LengthSquared() < 1e-4f)
            return;
        // Outside, so that its face is the edge.
        var outward = Vector2.Normalize(new Vector2(edge.Y, -edge.X));
        if (ground.OpenAt(centre + outward) > ground.OpenAt(centre - outward))
            outward = -outward;
        centre += outward * (Thickness / 2);
        var wall = new SceneObject("Wall", Object) { Layer = Object.Layer };
        wall.Transform.SetPositionAndRotation(new Vector3(centre.X, 0, centre.Y), Rotations.LookAlong(new Vector3(edge.X, 0, edge.Y), Quaternion.Identity));
        // No longer than its edge: an end that juts out at a corner would catch whoever slides along.
        wall.Add<BoxCollider>().Size = new Vector3(Thickness, Height, edge.Length());
    }
}
