using System.Numerics;

namespace Embermoor.Engine;

public sealed partial class Particles
{
    private const double Step = 1.0 / Clock.Rate;

    /// <summary>The longest time that is simulated after being unseen: what happened earlier is no longer visible.</summary>
    private const double MaxCatchUp = 4;

    private struct Particle
    {
        public Vector3 Position, Velocity;
        public float Age, Life, Size, Turn, Spin, Mix;
    }

    private Particle[] _all = [];
    private int _count;
    private double _shown, _owed;

    /// <summary>
    /// Simulates the particles up to the present. Rendering calls it, so invisible systems cost nothing; benchmarks may too.
    /// </summary>
    public void CatchUp()
    {
        _shown = Math.Max(_shown, _time - MaxCatchUp);
        for (; _shown < _time - Epsilon; _shown += Step)
        {
            Move((float)Step);
            Emit(_shown, _shown + Step);
        }
    }

    private void Move(float step)
    {
        var target = Target is { Object.IsDestroyed: false } t ? Local ? Transform.ToLocal(t.Position) : t.Position : (Vector3?)null;
        var slower = MathF.Exp(-Drag * step);
        for (var i = 0; i < _count; i++)
        {
            ref var p = ref _all[i];
            p.Age += step;
            if (p.Age >= p.Life)
            {
                p = _all[--_count];
                i--;
                continue;
            }

            p.Turn += p.Spin * step;
            if (target is { } goal)
            {
                // Slow at first, yet it arrives in time.
                var rest = p.Life - p.Age;
                p.Position = Vector3.Lerp(p.Position, goal, Math.Clamp(step / Math.Max(rest, step) * 1.6f, 0, 1));
                continue;
            }

            p.Velocity = (p.Velocity - new Vector3(0, Gravity * step, 0)) * slower;
            p.Position += p.Velocity * step;
            if (Bounce > 0 && p.Position.Y < p.Size / 2 && p.Velocity.Y < 0)
            {
                p.Position.Y = p.Size / 2;
                p.Velocity *= new Vector3(0.7f, -Bounce, 0.7f);
            }
        }
    }

    private void Emit(double from, double to)
    {
        from -= Wait;
        to -= Wait;
        if (to <= 0 || to + Wait > _stopped + Epsilon || !Loop && from >= Duration - Epsilon)
            return;

        _owed += Rate * Step * Quality.Particles * _density;
        for (; _owed >= 1; _owed--)
            Add();
        var run = Loop ? Math.Floor(Math.Max(0, from) / Duration) * Duration : 0;
        EmitBursts(run, from, to);
        // A step can reach into the next run.
        if (Loop && run + Duration < to - Epsilon)
            EmitBursts(run + Duration, from, to);
    }

    private void EmitBursts(double run, double from, double to)
    {
        foreach (var burst in Bursts)
        {
            for (var cycle = 0; cycle < burst.Cycles; cycle++)
            {
                var at = run + burst.At + cycle * burst.Interval;
                if (at >= from - Epsilon && at < to - Epsilon && VisualRandom.Value < burst.Chance)
                {
                    for (var n = (int)MathF.Ceiling(MathF.Round(burst.Count.Sample) * Quality.Particles * _density); n > 0; n--)
                        Add();
                }
            }
        }
    }

    private void Add()
    {
        if (_count >= Limit)
            return;

        if (_count == _all.Length)
            Array.Resize(ref _all, Math.Min(Limit, Math.Max(8, _all.Length * 2)));
        var (position, direction) = Begin();
        var scale = 1f;
        if (!Local)
        {
            ref readonly var world = ref Transform.World;
            position = Vector3.Transform(position, world);
            direction = Vector3.TransformNormal(direction, world);
            scale = Transform.Scale.X;
        }

        if (Tile > 0)
            position += new Vector3(VisualRandom.Value, 0, VisualRandom.Value) * Tile;
        _all[_count++] = new Particle
        {
            Position = position,
            Velocity = direction * Speed.Sample,
            Life = Life.Sample,
            Size = Size.Sample * scale,
            Turn = Turn.Sample,
            Spin = Spin.Sample,
            Mix = VisualRandom.Value,
        };
    }

    private (Vector3 Place, Vector3 Way) Begin()
    {
        switch (Shape)
        {
            case ParticleShape.Ball:
                var direction = Rotations.SafeNormalize(VisualRandom.InUnitSphere());
                return (direction * Radius * VisualRandom.Value, direction);
            case ParticleShape.Ring:
                var (sin, cos) = MathF.SinCos(VisualRandom.Value * MathF.Tau);
                var (up, out_) = MathF.SinCos(Angle * MathF.PI / 180);
                return (new Vector3(cos, 0, sin) * Radius, new Vector3(cos * out_, up, sin * out_));
            default:
                var disc = VisualRandom.InUnitCircle();
                // Particles from the edge fly outwards, those from the middle straight up.
                var lean = (Radius > 0 ? disc : VisualRandom.InUnitCircle()) * MathF.Tan(Math.Min(Angle, 85) * MathF.PI / 180);
                return (new Vector3(disc.X, 0, disc.Y) * Radius, Vector3.Normalize(new Vector3(lean.X, 1, lean.Y)));
        }
    }
}
