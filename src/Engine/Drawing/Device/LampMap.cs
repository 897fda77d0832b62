using System.Numerics;
using Raylib_cs;

namespace Embermoor.Engine;

/// <summary>The ground seen from above, with the pools of light that lamps throw on it as soft discs.</summary>
internal sealed class LampMap(QuadDrawer drawer)
{
    private const int Size = 256;
    private const float DefaultWidth = 44;

    private readonly RenderTarget _target = RenderTarget.Colours(Size, Size);
    private readonly Texture _disc = EffectTextures.Disc();
    private readonly QuadBatch _quads = new();

    public uint TextureId => _target.TextureId;

    /// <summary>The x and z of its centre, and its width.</summary>
    public Vector3 Area { get; private set; }

    public void Render(HashSet<Lamp> lamps, LayerMask mask, in View view)
    {
        var focus = view.Focus;
        Area = new Vector3(focus.X, focus.Z, DefaultWidth * view.Widening);
        _quads.Clear();
        var half = Area.Z / 2;
        foreach (var lamp in lamps)
        {
            var at = lamp.Transform.Position - focus;
            var r = lamp.Radius;
            if (!mask.Contains(lamp.Object.Layer) || MathF.Abs(at.X) > half + r || MathF.Abs(at.Z) > half + r)
                continue;

            _quads.Add(
                _disc, new(at.X - r, at.Z + r, 0), new(at.X - r, at.Z - r, 0), new(at.X + r, at.Z - r, 0), new(at.X + r, at.Z + r, 0),
                0, 0, 1, 1, lamp.Shown, light: 1);
        }

        _target.Begin();
        RenderState.Overlay.Apply();
        Rlgl.ClearColor(0, 0, 0, 255);
        Rlgl.ClearScreenBuffers();
        drawer.Draw(_quads, Matrix4x4.CreateScale(1 / half, 1 / half, 1));
    }

    public void Unload() => _target.Unload();
}
