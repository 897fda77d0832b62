using System.Numerics;

namespace Embermoor.Engine;

/// <summary>A blurred copy of the brightest parts of a frame, which the final pass adds as a glow.</summary>
internal sealed class Bloom(FullScreenQuad fill)
{
    /// <summary>Fixed, so that the glow is equally wide in every window.</summary>
    private const int Height = 180;

    private readonly ShaderProgram _bright = new("screen.vert", "bright.frag"), _blur = new("screen.vert", "blur.frag");
    private RenderTarget? _first, _second;

    /// <returns>The glow, valid until the next call.</returns>
    public RenderTarget Render(RenderTarget frame)
    {
        var width = Math.Max(1, Height * frame.Width / frame.Height);
        if (_first?.Width != width)
        {
            UnloadTargets();
            (_first, _second) = (RenderTarget.Colours(width, Height), RenderTarget.Colours(width, Height));
        }

        var texel = new Vector2(1f / width, 1f / Height);
        RenderState.FullScreen.Apply();
        _bright.Use();
        _bright.Set("texel", texel);
        Pass(_bright, frame, _first);
        _blur.Use();
        _blur.Set("tint", Vector3.One);
        for (var spread = 1; spread <= 2; spread++)
        {
            _blur.Set("along", texel * Vector2.UnitX * spread);
            Pass(_blur, _first, _second!);
            _blur.Set("along", texel * Vector2.UnitY * spread);
            Pass(_blur, _second!, _first);
        }

        return _first;
    }

    public void Unload()
    {
        UnloadTargets();
        _bright.Unload();
        _blur.Unload();
    }

    private void Pass(ShaderProgram shader, RenderTarget from, RenderTarget to)
    {
        to.Begin();
        shader.SetTexture("picture", 0, from.TextureId);
        fill.Draw();
    }

    private void UnloadTargets()
    {
        _first?.Unload();
        _second?.Unload();
    }
}
