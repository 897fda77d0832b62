using System.Numerics;

namespace Embermoor.Engine;

public sealed partial class Particles
{
    private const float IconSize = 64;

    QuadPass IWorldQuads.Pass => Facing == ParticleFacing.Ground ? QuadPass.Ground : QuadPass.Air;
    int IWorldQuads.Layer => Object.Layer;

    void IWorldQuads.Emit(QuadBatch quads, in ViewPoint view)
    {
        if (!_isRunning)
            return;
        CatchUp();
        if (_count == 0)
            return;
        var picture = QuadPicture.Of(Picture, Icon, IconSize);
        ref readonly var world = ref Transform.World;
        var scale = Local ? Transform.Scale.X : 1;
        for (var i = 0; i < _count; i++)
        {
            ref readonly var p = ref _all[i];
            var age = p.Age / p.Life;
            var size = p.Size * scale * (Grow?.At(age) ?? 1);
            if (size <= 0)
                continue;
            var colour = OtherColour is { } other ? Colour.Mix(Colour, other, p.Mix) : Colour;
            if (Fade != null)
                colour = colour.Times(Fade.At(age));
            var place = Local ? Vector3.Transform(p.Position, world) : p.Position;
            var (right, up) = Sides(p, view);
            (right, up) = (right * (size / 2 * Stretch), up * (size / 2));
            if (Facing == ParticleFacing.Upright)
                place += up * 0.75f;
            if (Facing == ParticleFacing.Ground)
                QuadShape.Add(quads, picture, place, right, up, colour, Light);
            else
                QuadShape.AddInFront(quads, picture, place, right, up, colour, Light, view);
        }
    }

    private (Vector3 Right, Vector3 Up) Sides(in Particle p, in ViewPoint view)
    {
        if (Facing == ParticleFacing.Flight)
        {
            var way = Turning.Direction(p.Velocity - view.Forward * Vector3.Dot(p.Velocity, view.Forward));
            return way == Vector3.Zero ? (view.Right, view.Up) : (way, Vector3.Cross(view.Forward, way));
        }
        var (right, up) = Facing switch
        {
            ParticleFacing.Ground => (Vector3.UnitX, Vector3.UnitZ),
            ParticleFacing.Upright => (view.Right, Vector3.UnitY),
            _ => (view.Right, view.Up),
        };
        if (p.Turn == 0)
            return (right, up);
        var (sin, cos) = MathF.SinCos(p.Turn * MathF.PI / 180);
        return (right * cos + up * sin, up * cos - right * sin);
    }
}
