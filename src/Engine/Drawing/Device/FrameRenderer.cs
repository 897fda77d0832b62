using System.Numerics;
using Raylib_cs;

namespace Embermoor.Engine;

/// <summary>Renders one frame: all cameras, the final pass, then the interface.</summary>
internal sealed class FrameRenderer
{
    /// <summary>Pixels on a side that every graphics card can render to. Twice the size of a large display is more.</summary>
    private const float LargestTarget = 8192;

    private readonly DeviceTextures _textures = new();
    private readonly FullScreenQuad _fill = new();
    private readonly QuadDrawer _quads;
    private readonly WorldRenderer _world;
    private readonly ShaderProgram _final = new("screen.vert", "final.frag");
    private readonly ScreenBatch _screen = new();
    private readonly WorldLabelQuads _signs = new();
    private readonly QuadBatch _labels = new();
    private readonly BlurredBackdrop _backdrop;
    private readonly Bloom _bloom;
    private RenderTarget? _target;

    public FrameRenderer()
    {
        _quads = new QuadDrawer(_textures);
        _world = new WorldRenderer(_textures, _quads, _fill);
        _backdrop = new BlurredBackdrop(_fill);
        _bloom = new Bloom(_fill);
    }

    /// <param name="area">The part of the window that shows the game, in pixels from the lower left.</param>
    /// <param name="blend">The interpolation factor between the previous simulation frame (0) and this one (1).</param>
    public void Draw(Runtime run, PixelRect window, PixelRect area, float blend)
    {
        _world.Begin();
        _textures.Sweep();
        FitTarget(area);
        var cameras = run.DrawSources.Cameras;
        if (run.DrawSources.BackdropRequests > 0 && cameras.Count > 0)
            DrawBackdrop(run, cameras[0], blend);
        else
            _backdrop.Clear();
        for (var i = run.DrawSources.BackdropRequests > 0 ? 1 : 0; i < cameras.Count; i++)
            DrawCamera(run, cameras[i], isFirst: i == 0, blend);
        var glow = Quality.HasBloom && cameras.Count > 0 ? _bloom.Render(_target!) : null;

        Rlgl.DisableFramebuffer();
        Rlgl.DisableScissorTest();
        Rlgl.Viewport(0, 0, window.Width, window.Height);
        RenderState.FullScreen.Apply();
        Rlgl.ClearColor(0, 0, 0, 255);
        Rlgl.ClearScreenBuffers();
        Rlgl.Viewport(area.Left, area.Bottom, area.Width, area.Height);
        if (cameras.Count > 0)
            Present(glow);
        if (cameras.Count > 0 && run.DrawSources.BackdropRequests == 0)
            DrawWorldLabels(run.Quads, cameras[0], blend);
        DrawCanvases(run.Interface, null, area, blend);
        Rlgl.DisableVertexArray();
        Rendering.DrawCalls = _world.Calls + _signs.Layers.Length + _screen.Runs.Count;
        Rendering.Instances = _world.Instances;
    }

    public void Unload()
    {
        _target?.Unload();
        _backdrop.Unload();
        _bloom.Unload();
        _world.Unload();
        _final.Unload();
        _quads.Unload();
        _fill.Unload();
        _textures.Unload();
    }

    private void FitTarget(PixelRect area)
    {
        var scale = Math.Min(Quality.Scale, LargestTarget / Math.Max(area.Width, area.Height));
        int width = Math.Max(1, (int)(area.Width * scale)), height = Math.Max(1, (int)(area.Height * scale));
        if (_target?.Width == width && _target.Height == height)
            return;

        _target?.Unload();
        _target = RenderTarget.WithDepth(width, height);
    }

    private void DrawBackdrop(Runtime run, Camera camera, float blend)
    {
        if (!_backdrop.IsCaptured)
        {
            DrawCamera(run, camera, isFirst: true, blend);
            _backdrop.Capture(_target!);
        }

        _target!.Begin();
        _backdrop.Draw();
    }

    private void DrawCamera(Runtime run, Camera camera, bool isFirst, float blend)
    {
        var part = PixelRect.Whole(_target!.Width, _target.Height).Part(camera.Area);
        _world.Prepare(run.DrawSources, camera, _target, part, blend);
        _target.Begin();
        _world.Rehearse();
        Rlgl.EnableScissorTest();
        Rlgl.Scissor(part.Left, part.Bottom, part.Width, part.Height);
        Rlgl.Viewport(part.Left, part.Bottom, part.Width, part.Height);
        var back = camera.Background;
        if (isFirst && back.A <= 0)
            back = (run.DrawSources.Atmospheres is [.., var last] ? last : Atmosphere.Default).Backdrop;
        (RenderState.Opaque with { HasColour = back.A > 0 }).Apply();
        Rlgl.ClearColor(Byte(back.R), Byte(back.G), Byte(back.B), 255);
        Rlgl.ClearScreenBuffers();
        DrawCanvases(run.Interface, camera, part, blend);
        _world.Draw(run.Quads, camera);
        Rlgl.DisableScissorTest();
    }

    private void Present(RenderTarget? glow)
    {
        RenderState.FullScreen.Apply();
        _final.Use();
        _final.SetTexture("picture", 0, _target!.TextureId);
        _final.Set("pixel", new Vector2(1f / _target.Width, 1f / _target.Height) * MathF.Max(1, Quality.Scale));
        _final.SetTexture("glow", 1, (glow ?? _target).TextureId);
        _final.Set("glowStrength", glow != null ? 0.65f : 0);
        _final.Set("smoothing", Quality.Level > 0 ? 1f : 0f);
        _fill.Draw();
    }

    /// <summary>World labels and bars: as sharp as the interface, and without fog.</summary>
    private void DrawWorldLabels(QuadSources quads, Camera camera, float blend)
    {
        _signs.Clear();
        var view = camera.ViewAt(blend);
        for (var rank = -1; rank <= 2; rank++)
        {
            foreach (var source in quads.All)
            {
                if (source.Pass == QuadPass.Over && source.Rank == rank && camera.Mask.Contains(source.Layer))
                    _signs.Add(quads, source, view.Point, blend);
            }

            _signs.Raise();
        }

        RenderState.Overlay.Apply();
        // Together, since each upload takes a buffer of its own.
        _labels.Clear();
        foreach (var layer in _signs.Layers)
            _labels.Add(layer, layer.Runs[0].Texture, 0, layer.Count);
        _quads.Draw(_labels, view.Clip);
    }

    /// <summary>The canvases behind the models of a camera, or all that lie over the world.</summary>
    private void DrawCanvases(InterfaceState state, Camera? behind, PixelRect area, float blend)
    {
        state.Sort();
        _screen.Clear();
        foreach (var canvas in state.Canvases)
        {
            if (canvas.Behind == behind)
                canvas.Emit(_screen, blend);
        }

        if (_screen.Count == 0)
            return;

        RenderState.Overlay.Apply();
        Rlgl.EnableScissorTest();
        var clip = Matrix4x4.CreateScale(2 / Screen.Width, 2 / Screen.Height, 1) * Matrix4x4.CreateTranslation(-1, -1, 0);
        _quads.Begin(_screen.Corners, clip, isFlat: true);
        foreach (var run in _screen.Runs)
        {
            var part = area.Within(run.Clip);
            if (part.Width <= 0 || part.Height <= 0)
                continue;

            Rlgl.Scissor(part.Left, part.Bottom, part.Width, part.Height);
            _quads.Draw(run.Texture, run.First, run.Count);
        }

        if (behind != null)
            Rlgl.Scissor(area.Left, area.Bottom, area.Width, area.Height);
        else
            Rlgl.DisableScissorTest();
    }

    private static byte Byte(float value) => (byte)(Math.Clamp(value, 0, 1) * 255 + 0.5f);
}
