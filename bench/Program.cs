using System.Numerics;
using Bench;
using Embermoor.Engine;
using Embermoor.Events;

ContentTypes.Add(typeof(EventManager).Assembly);

using (var host = new HeadlessHost())
{
    var crowd = new Crowd(walkers: 300, shots: 500, sparks: 5000);
    for (var i = 0; i < 300; i++)
        crowd.Step(host);

    Measure.Print("sim_speed", 1 / 60.0 / Measure.Best(10, () => crowd.Step(host), rounds: 100));

    var before = GC.GetAllocatedBytesForCurrentThread();
    for (var i = 0; i < 300; i++)
        crowd.Step(host);
    Measure.Print("bytes_per_step", (GC.GetAllocatedBytesForCurrentThread() - before) / 300.0);
}

Growth();
Measure.Print("draw_growth", Draws(400) / (double)Draws(100));
Spawning();
Neighbours();
Bus();
IdleWindow();

// In turns, so that a busy moment of the machine hits both, and in samples that last as long, so that it hits both as often.
static void Growth()
{
    double many = double.MaxValue, few = double.MaxValue;
    for (var i = 0; i < 30; i++)
        (many, few) = (Math.Min(many, StepTime(400, calls: 1)), Math.Min(few, StepTime(200, calls: 2)));
    Measure.Print("growth", many / few);
}

static double StepTime(int walkers, int calls)
{
    using var host = new HeadlessHost();
    var crowd = new Crowd(walkers);
    for (var i = 0; i < 200; i++)
        crowd.Step(host);
    return Measure.Best(calls, () => crowd.Step(host), rounds: 150);
}

static int Draws(int walkers)
{
    using var host = new HeadlessHost();
    new Crowd(walkers).Step(host);
    return Rendering.CountBatches();
}

static void Spawning()
{
    using var host = new HeadlessHost();
    var original = Tree();
    var copies = 0;
    Measure.Print("spawn_cost", Measure.Ratio(50, () => Spawn(() => original.Spawn()), () => Spawn(Tree), rounds: 1500));

    void Spawn(Func<SceneObject> make)
    {
        make().Destroy();
        if (++copies % 50 == 0)
            host.RunFrames(1);
    }
}

// An enemy of twenty objects, as one would build it by hand.
static SceneObject Tree()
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

static void Neighbours()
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
    Measure.Print("neighbours", Measure.Ratio(2000, Grid, Everyone, rounds: 100));
    if (sum == 0)
        throw new InvalidOperationException("Nobody has neighbours");

    void Grid() => sum += Physics.Overlap(bodies[next++ % 400].Position, 1.5f, found);

    void Everyone()
    {
        var centre = bodies[next++ % 400].Position;
        foreach (var body in bodies)
            if ((body.Position - centre).LengthSquared() < 1.9f * 1.9f)
                sum++;
    }
}

static void Bus()
{
    var events = new EventManager();
    var listener = new Listener();
    events.SubscribeTo<BattleStartedEvent>(listener.Receive);
    var types = new Dictionary<Type, object> { [typeof(BattleStartedEvent)] = listener, [typeof(string)] = "" };
    var found = 0;
    Measure.Print("event_push", Measure.Ratio(10_000, () => events.PushEvent<BattleStartedEvent>(), () => found += types[typeof(BattleStartedEvent)] == listener ? 1 : 0, rounds: 3000));
    if (found == 0 || listener.Received == 0)
        throw new InvalidOperationException("Nobody heard anything");
}

static void IdleWindow()
{
    using var host = new HeadlessHost();
    var canvas = Canvas.Make("Window");
    var list = new SceneObject("List", canvas.Object);
    list.Add<Grid>().Columns = 10;
    for (var i = 0; i < 100; i++)
    {
        var button = new SceneObject("Button", list);
        button.Add<Image>().Piece = "Slot.Rare";
        button.Add<Button>();
        new SceneObject("Label", button).Add<Label>().Text = i.ToString();
    }
    var batch = new ScreenBatch();
    Run(200);
    var before = GC.GetAllocatedBytesForCurrentThread();
    Run(600);
    Measure.Print("ui_idle", (GC.GetAllocatedBytesForCurrentThread() - before) / 600.0);

    void Run(int frames)
    {
        for (var i = 0; i < frames; i++)
        {
            host.RunFrames(1);
            batch.Clear();
            canvas.Emit(batch, 0.5f);
        }
    }
}

internal sealed class Listener
{
    public int Received { get; private set; }

    public void Receive(BattleStartedEvent _) => Received++;
}
