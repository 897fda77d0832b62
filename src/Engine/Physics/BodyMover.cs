using System.Numerics;

namespace Embermoor.Engine;

/// <summary>Moves the bodies of one step: past each other softly, along walls, and never through them.</summary>
internal sealed class BodyMover(PhysicsWorld world)
{
    // How much of an overlap between bodies is gone after one step.
    private const float Softness = 0.5f;

    // Less than this is rounding, not pressing.
    private const float Touch = 1e-4f;

    private const int MostPushes = 6;

    private readonly List<(Body Body, Collider Wall, int Order, Vector3 Normal)> _presses = [];

    public void MoveAll()
    {
        _presses.Clear();
        world.SyncColliders();
        var bodies = world.Bodies;
        for (var i = 0; i < bodies.Count; i++)
            bodies[i].PrepareStep();
        world.SyncColliders();
        for (var i = 0; i < bodies.Count; i++)
            LookAround(bodies[i]);
        for (var i = 0; i < bodies.Count; i++)
            Move(bodies[i]);
        world.SyncColliders();
    }

    public void NotifyListeners()
    {
        for (var i = 0; i < _presses.Count; i++)
        {
            var (body, wall, order, normal) = _presses[i];
            for (var l = 0; l < body.WallListeners.Count; l++)
            {
                var listener = body.WallListeners[l];
                if (wall.Slot < 0 || wall.Order != order || !((Component)listener).IsLive)
                    continue;
                try
                {
                    listener.OnWall(wall, normal);
                }
                catch (Exception error)
                {
                    Log.Exception(error, listener);
                }
            }
        }
    }

    /// <summary>Adds half of the way out of every body that blocks this one, and notes whether there are walls.</summary>
    private void LookAround(Body body)
    {
        body.IsNearWall = false;
        var apart = Vector2.Zero;
        for (var c = 0; c < body.Colliders.Count; c++)
        {
            var own = body.Colliders[c];
            var blocking = world.Layers.Blocking[own.Layer];
            if (blocking == 0)
                continue;
            ref readonly var volume = ref world.Volumes[own.Slot];
            var radius = Radius(volume);
            var reach = new Vector2(radius * 2 + body.Displacement.Length());
            foreach (var slot in world.Grid.Find(volume.Centre - reach, volume.Centre + reach, blocking))
            {
                ref readonly var near = ref world.Volumes[slot];
                if (!near.IsBody)
                {
                    body.IsNearWall = true;
                    continue;
                }
                var depth = near.Depth(volume.Centre, radius, out var normal);
                if (depth <= Touch || !Level(volume, near))
                    continue;
                var other = world.Colliders[slot]!;
                if (other.Owner == body)
                    continue;
                if (near.Centre == volume.Centre)
                    normal = AnyWay(own.Order, other.Order);
                Press(body, other, normal);
                apart += normal * (depth * Softness * (other.Owner!.IsPushable ? 0.5f : 1));
            }
        }
        if (!body.Kinematic)
            body.Displacement += apart;
    }

    private void Move(Body body)
    {
        if (!body.IsNearWall)
        {
            if (body.Displacement != Vector2.Zero)
                Carry(body, body.Displacement);
            return;
        }
        if (body.Kinematic && body.WallListeners.Count == 0)
            return;

        // In strides so short that the middle can't come to the far side of a wall.
        var strides = 1;
        for (var c = 0; c < body.Colliders.Count; c++)
            if (world.Layers.Blocking[body.Colliders[c].Layer] != 0)
                strides = Math.Max(strides, (int)MathF.Ceiling(body.Displacement.Length() * 2 / Radius(world.Volumes[body.Colliders[c].Slot])));
        var gone = Vector2.Zero;
        for (var i = 0; i < strides; i++)
        {
            var next = gone + body.Displacement / strides;
            if (!FindRoom(body, ref next, gone))
                break;
            gone = next;
        }
        if (!body.Kinematic && gone != Vector2.Zero)
            Carry(body, gone);
    }

    /// <summary>Pushes the body out of the walls at a place. Where it doesn't fit, it stays where it was.</summary>
    private bool FindRoom(Body body, ref Vector2 place, Vector2 before)
    {
        for (var c = 0; c < body.Colliders.Count; c++)
        {
            var own = body.Colliders[c];
            var blocking = world.Layers.Blocking[own.Layer];
            if (blocking == 0)
                continue;
            ref readonly var volume = ref world.Volumes[own.Slot];
            var radius = Radius(volume);
            var reach = new Vector2(radius * 2);
            var near = world.Grid.Find(volume.Centre + place - reach, volume.Centre + place + reach, blocking);
            for (var push = 0; ; push++)
            {
                var depth = Deepest(volume, volume.Centre + place, radius, near, out var wall, out var normal);
                if (depth <= 0)
                    break;
                if (push == MostPushes)
                {
                    if (depth > 0.01f && depth > Deepest(volume, volume.Centre + before, radius, near, out _, out _))
                        return false;
                    break;
                }
                place += normal * depth;
                if (depth <= Touch)
                    continue;
                body.LoseSpeedAgainst(normal);
                Press(body, wall!, normal);
            }
        }
        return true;
    }

    private float Deepest(in Volume volume, Vector2 place, float radius, ReadOnlySpan<int> near, out Collider? wall, out Vector2 normal)
    {
        var deepest = 0f;
        (wall, normal) = (null, default);
        foreach (var slot in near)
        {
            if (world.Colliders[slot]!.Owner != null || !Level(volume, world.Volumes[slot]))
                continue;
            var depth = world.Volumes[slot].Depth(place, radius, out var way);
            if (depth > deepest)
                (deepest, wall, normal) = (depth, world.Colliders[slot], way);
        }
        return deepest;
    }

    private void Press(Body body, Collider wall, Vector2 normal)
    {
        if (body.WallListeners.Count == 0)
            return;
        for (var i = _presses.Count - 1; i >= 0 && _presses[i].Body == body; i--)
            if (_presses[i].Wall == wall)
                return;
        _presses.Add((body, wall, wall.Order, new Vector3(normal.X, 0, normal.Y)));
    }

    private static void Carry(Body body, Vector2 way) => body.Position += new Vector3(way.X, 0, way.Y);

    /// <summary>Whether one would meet the other on its way along the ground.</summary>
    private static bool Level(in Volume a, in Volume b) => a.Bottom < b.Top - Touch && b.Bottom < a.Top - Touch;

    private static float Radius(in Volume volume) => MathF.Max(0.01f, volume.Margin + MathF.Min(volume.Half.X, volume.Half.Y));

    /// <summary>Two bodies on the very same place go opposite ways, and each pair another one.</summary>
    private static Vector2 AnyWay(int own, int other)
    {
        var (sin, cos) = MathF.SinCos((own + other) * 2.4f);
        return own < other ? new Vector2(cos, sin) : new Vector2(-cos, -sin);
    }
}
