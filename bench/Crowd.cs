using System.Numerics;
using Embermoor.Engine;

namespace Bench;

/// <summary>Monsters of five kinds that follow a hero in the middle, shots that search their way by rays, and sparks.</summary>
internal sealed class Crowd
{
    private static readonly string[] Kinds = ["Ghost", "Wolf", "Undertaker", "Runt", "Golem"];
    private static readonly LayerMask Targets = LayerMask.Of("Enemy", "Obstacle");

    private readonly List<Particles> _sparks = [];

    public Crowd(int walkers, int shots = 0, int sparks = 0)
    {
        var random = new Random(7);
        for (var i = 0; i < 60; i++)
        {
            var wall = new SceneObject("Wall") { Layer = LayerTable.Number("Obstacle") };
            wall.Transform.Position = Spot(random, 40);
            wall.Add<BoxCollider>().Size = new Vector3(2, 2, 1);
        }
        for (var i = 0; i < walkers; i++)
            AddWalker(Kinds[i % Kinds.Length], Spot(random, MathF.Sqrt(walkers) * 1.6f));
        for (var i = 0; i < shots; i++)
            new SceneObject("Shot").Add<Shot>().Begin(Spot(random, 20), random.NextSingle() * 360);
        for (var i = 0; i < sparks / 100; i++)
        {
            var fire = new SceneObject("Fire").Add<Particles>();
            (fire.Loop, fire.Rate, fire.Life, fire.Limit, fire.Gravity) = (true, 100, 1, 100, -2);
            _sparks.Add(fire);
        }
        var camera = new SceneObject("Camera").Add<Camera>();
        camera.Transform.SetPositionAndRotation(new Vector3(0, 16, -9.7f), Rotations.FromAngles(new Vector3(58.8f, 0, 0)));
    }

    /// <summary>One frame, with the particles that only a window would move.</summary>
    public void Step(HeadlessHost host)
    {
        host.RunFrames(1);
        foreach (var fire in _sparks)
            fire.CatchUp();
    }

    private static void AddWalker(string kind, Vector3 place)
    {
        var figure = Content.Load<Template>(kind)!.Spawn(place, Quaternion.Identity);
        figure.Layer = LayerTable.Number("Enemy");
        figure.Add<CapsuleCollider>().Radius = 0.4f;
        figure.Add<Body>();
        figure.Add<Animator>().Machine = Content.Load<StateMachine>(kind);
        figure.Add<Walker>();
    }

    private static Vector3 Spot(Random random, float reach) =>
        new((random.NextSingle() * 2 - 1) * reach, 0, (random.NextSingle() * 2 - 1) * reach);

    private sealed class Walker : Component, IFixedUpdate
    {
        private Body _body = null!;

        protected override void OnCreated()
        {
            _body = Get<Body>()!;
            Get<Animator>()!.Set("move_speed", 1);
        }

        public void FixedUpdate()
        {
            var way = -Transform.Position;
            if (way.LengthSquared() < 1)
                return;
            way = Vector3.Normalize(way);
            _body.MoveTo(_body.Position + way * 0.05f);
            Transform.Forward = way;
        }
    }

    private sealed class Shot : Component, IFixedUpdate
    {
        private Vector3 _way;

        public void Begin(Vector3 place, float degrees)
        {
            Transform.Position = place with { Y = 0.9f };
            _way = Vector3.Transform(Vector3.UnitZ, Rotations.FromAngles(new Vector3(0, degrees, 0)));
        }

        public void FixedUpdate()
        {
            var place = Transform.Position;
            if (Physics.Ray(place, _way, 16f / 60, out var hit, Targets) || place.Length() > 40)
                _way = hit.Collider != null ? Vector3.Reflect(_way, hit.Normal) : -_way;
            Transform.Position = place + _way * (16f / 60);
        }
    }
}
