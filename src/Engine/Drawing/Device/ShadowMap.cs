using System.Numerics;
using Raylib_cs;

namespace Embermoor.Engine;

/// <summary>The depths that the sun sees: what lies behind them is in the shade.</summary>
internal sealed class ShadowMap
{
    private const float Width = 37;

    private readonly ShaderProgram _depth = new("part.vert", "depth.frag", "SHADOW");
    private RenderTarget _target = RenderTarget.DepthOnly(1);

    public uint TextureId => _target.TextureId;

    /// <summary>From world space to the map.</summary>
    public Matrix4x4 Clip { get; private set; }

    /// <param name="toSun">Of length 1.</param>
    public void Render(MeshDrawer meshes, Vector3 toSun, in View view)
    {
        FitTarget();
        Clip = ViewFrom(toSun, view.Focus, Width * view.Widening).Clip;
        if (!Quality.HasShadows)
            return;

        _target.Begin();
        RenderState.DepthOnly.Apply();
        Rlgl.ClearScreenBuffers();
        _depth.Use();
        _depth.Set("clip", Clip);
        meshes.Draw(MeshSet.ShadowCasters, InstanceRange.VisibleAndCasting);
    }

    public void Unload()
    {
        _depth.Unload();
        _target.Unload();
    }

    private void FitTarget()
    {
        var size = Math.Max(1, Quality.ShadowSize);
        if (_target.Width == size)
            return;

        _target.Unload();
        _target = RenderTarget.DepthOnly(size);
    }

    private View ViewFrom(Vector3 toSun, Vector3 focus, float width)
    {
        var turn = Rotations.LookAlong(-toSun, Quaternion.Identity);
        Vector3 right = Vector3.Transform(Vector3.UnitX, turn), up = Vector3.Transform(Vector3.UnitY, turn);
        // Snapped to whole texels, or shadow edges would shimmer while the hero walks.
        var texel = width / _target.Width;
        var centre = focus + new Vector3(0, 0, 2.5f);
        centre -= right * (Vector3.Dot(centre, right) % texel) + up * (Vector3.Dot(centre, up) % texel);
        return new View(centre + toSun * 40, turn, new Vector2(width / 2), 1, 80, orthographic: true);
    }
}
