using System.Numerics;

namespace Embermoor.Engine;

public sealed partial class Particles
{
    private const float IconSize = 64;

    QuadPass IWorldQuads.Pass => Facing == ParticleFacing.Ground ? QuadPass.Ground : QuadPass.Air;
    int IWorldQuads.Layer => Object.Layer;
    Transform? IWorldQuads.Follows => Local ? Transform : null;

    void IWorldQuads.Emit(QuadBatch quads, in ViewPoint view)
    {
        if (!_isRunning || Tile > 0 && (view.IsFlat || GetInParents<Ground>() is { } ground && ground != Ground.Current))
            return;

        CatchUp();
        if (_count == 0)
            return;

        var region = TextureRegion.Of(Picture, Icon, IconSize);
        ref readonly var world = ref Transform.World;
        var scale = Local ? Transform.Scale.X : 1;
        // Rendered frames between two simulation frames show a particle along its last step.
        var back = _isPaused || Target != null ? 0 : view.Behind * _clock.Delta;
        for (var i = 0; i < _count; i++)
        {
            ref readonly var p = ref _all[i];
            var age = p.Age / p.Life;
            var size = p.Size * scale * (Grow?.At(age) ?? 1);
            if (size <= 0)
                continue;

            var colour = ColourOf(p, age);
            var position = p.Position - p.Velocity * back;
            if (Local)
                position = Vector3.Transform(position, world);
            if (Tile > 0)
                position = NearestInView(position, view);
            var (right, up) = Sides(p, view);
            (right, up) = (right * (size / 2 * Stretch), up * (size / 2));
            if (Facing == ParticleFacing.Upright)
                position += up * 0.75f;
            if (Facing == ParticleFacing.Ground)
                QuadShape.Add(quads, region, position, right, up, colour, Light);
            else
                QuadShape.AddInFront(quads, region, position, right, up, colour, Light, view, DepthOffset);
        }
    }

    /// <summary>For canvases: in the object's local space, which the batch draws in.</summary>
    internal void EmitFlat(ScreenBatch batch, float alpha)
    {
        if (!_isRunning)
            return;

        CatchUp();
        if (_count == 0 || !Matrix4x4.Invert(Transform.World, out var toOwn))
            return;

        var region = TextureRegion.Of(Picture, Icon, IconSize);
        var own = batch.Matrix;
        var scale = Local ? 1 : 1 / Transform.Scale.X;
        for (var i = 0; i < _count; i++)
        {
            ref readonly var p = ref _all[i];
            var age = p.Age / p.Life;
            var half = p.Size * scale * (Grow?.At(age) ?? 1) / 2;
            if (half <= 0)
                continue;

            var colour = ColourOf(p, age);
            var position = Local ? p.Position : Vector3.Transform(p.Position, toOwn);
            var turn = Facing == ParticleFacing.Flight ? MathF.Atan2(p.Velocity.Y, p.Velocity.X) : p.Turn * MathF.PI / 180;
            batch.Matrix = Matrix3x2.CreateRotation(turn) * Matrix3x2.CreateTranslation(position.X, position.Y) * own;
            batch.Add(new Quad
            {
                Texture = region.Texture,
                U0 = region.U0,
                V0 = region.V0,
                U1 = region.U1,
                V1 = region.V1,
                Left = -half * Stretch,
                Right = half * Stretch,
                Bottom = -half,
                Top = half,
                TopColour = colour,
                BottomColour = colour,
            }, alpha, Light);
        }
    }

    /// <summary>Of all repetitions of a place, the one nearest to the middle of the picture at its height.</summary>
    private Vector3 NearestInView(Vector3 position, in ViewPoint view)
    {
        var away = view.Eye + view.Forward * ((position.Y - view.Eye.Y) / MathF.Min(view.Forward.Y, -0.1f)) - position;
        return position + new Vector3(MathF.Round(away.X / Tile), 0, MathF.Round(away.Z / Tile)) * Tile;
    }

    private Colour ColourOf(in Particle p, float age)
    {
        var colour = OtherColour is { } other ? Colour.Lerp(Colour, other, p.Mix) : Colour;
        return Fade == null ? colour : colour.Multiply(Fade.At(age));
    }

    private (Vector3 Right, Vector3 Up) Sides(in Particle p, in ViewPoint view)
    {
        if (Facing == ParticleFacing.Flight)
        {
            var direction = Rotations.SafeNormalize(p.Velocity - view.Forward * Vector3.Dot(p.Velocity, view.Forward));
            return direction == Vector3.Zero ? (view.Right, view.Up) : (direction, Vector3.Cross(view.Forward, direction));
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
