using System.Numerics;
using Embermoor.Battle.Logic.Run;
using Embermoor.Engine;

namespace Bench;

/// <summary>Single mechanisms, most of them against the plainest code that does the same.</summary>
internal static class EngineLines
{
    /// <summary>Copying an object over building it by hand.</summary>
    [Line("spawn_cost")]
    public static double SpawnCost()
    {
        using var host = new HeadlessHost();
        var original = Tree();
        var copies = 0;
        return Measure.Ratio(50, () => Spawn(() => original.Spawn()), () => Spawn(Tree), rounds: 1500);

        void Spawn(Func<SceneObject> make)
        {
            make().Destroy();
            if (++copies % 50 == 0)
                host.RunFrames(1);
        }
    }

    /// <summary>
    /// An overlap query over a loop through all bodies. At most 0.1: the query takes some 60 ns, and the loop 0.8 to 5 µs, depending on
    /// how the runtime happens to compile it.
    /// </summary>
    [Line("neighbours")]
    public static double Neighbours()
    {
        using var host = new HeadlessHost();
        var random = new Random(3);
        var bodies = new Body[400];
        for (var i = 0; i < bodies.Length; i++)
        {
            var walker = new SceneObject("Walker");
            walker.Transform.Position = new Vector3(random.NextSingle() * 80 - 40, 0, random.NextSingle() * 80 - 40);
            walker.Add<CapsuleCollider>().Radius = 0.4f;
            bodies[i] = walker.Add<Body>();
        }

        host.RunFrames(1);
        var found = new Collider[50];
        int next = 0, sum = 0;
        var ratio = Measure.Ratio(2000, Grid, Everyone, rounds: 100);
        return sum > 0 ? ratio : throw new InvalidOperationException("Nobody has neighbours");

        void Grid() => sum += Physics.Overlap(bodies[next++ % 400].Position, 1.5f, found);

        void Everyone()
        {
            var centre = bodies[next++ % 400].Position;
            foreach (var body in bodies)
            {
                if ((body.Position - centre).LengthSquared() < 1.9f * 1.9f)
                    sum++;
            }
        }
    }

    /// <summary>Pushing an event over one dictionary lookup.</summary>
    [Line("event_push")]
    public static double EventPush()
    {
        var events = new EventManager();
        var listener = new Listener();
        events.SubscribeTo<BattleStartedEvent>(listener.Hear);
        var types = new Dictionary<Type, object> { [typeof(BattleStartedEvent)] = listener, [typeof(string)] = "" };
        var found = 0;
        var ratio = Measure.Ratio(
            10_000, () => events.PushEvent<BattleStartedEvent>(), () => found += types[typeof(BattleStartedEvent)] == listener ? 1 : 0,
            rounds: 3000);
        return found > 0 && listener.Heard > 0 ? ratio : throw new InvalidOperationException("Nobody heard anything");
    }

    /// <summary>Game seconds per second for 5,000 particles. Only a window moves them, so the fight's lines leave them out.</summary>
    [Line("particle_speed")]
    public static double ParticleSpeed()
    {
        using var host = new HeadlessHost();
        var fires = Enumerable.Range(0, 50).Select(_ => new SceneObject("Fire").Add<Particles>()).ToArray();
        foreach (var fire in fires)
            (fire.Loop, fire.Rate, fire.Life, fire.Limit, fire.Gravity) = (true, 100, 1, 100, -2);
        Measure.Once(2 * Clock.Rate, Step);
        return 1.0 / Clock.Rate / Measure.Best(Clock.Rate, Step, rounds: 300);

        void Step()
        {
            host.RunFrames(1);
            foreach (var fire in fires)
                fire.CatchUp();
        }
    }

    /// <summary>An enemy of twenty objects, as one would build it by hand.</summary>
    private static SceneObject Tree()
    {
        var root = new SceneObject("Enemy");
        root.Add<Body>();
        root.Add<CapsuleCollider>().Radius = 0.4f;
        for (var i = 1; i < 20; i++)
        {
            var part = new SceneObject("Part", i % 5 == 0 ? root.Children[0] : root);
            part.Transform.LocalPosition = new Vector3(0, i * 0.1f, 0);
            part.Add<MeshPart>().Line = true;
        }

        return root;
    }

    private sealed class Listener
    {
        public int Heard { get; private set; }

        public void Hear(BattleStartedEvent _) => Heard++;
    }
}
