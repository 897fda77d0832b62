using System.Numerics;

namespace Embermoor.Engine;

/// <summary>A blurred and darkened capture of the world, shown behind windows.</summary>
internal sealed class BlurredBackdrop(FullScreenQuad fill)
{
    private const int Downscale = 4;
    private static readonly Vector3 Dusk = new(0.62f, 0.51f, 0.7f);

    private readonly ShaderProgram _blur = new("screen.vert", "blur.frag");
    private RenderTarget? _first, _second;

    public bool IsCaptured => _first != null;

    public void Capture(RenderTarget frame)
    {
        Clear();
        int width = Math.Max(1, frame.Width / Downscale), height = Math.Max(1, frame.Height / Downscale);
        (_first, _second) = (RenderTarget.Colours(width, height), RenderTarget.Colours(width, height));
        Pass(frame, _first, default, Dusk);
        Pass(_first, _second, new Vector2(1.1f / width, 0), Vector3.One);
        Pass(_second, _first, new Vector2(0, 1.1f / height), Vector3.One);
    }

    /// <summary>Fills the current render target.</summary>
    public void Draw() => Fill(_first!, default, Vector3.One);

    public void Clear()
    {
        _first?.Unload();
        _second?.Unload();
        _first = _second = null;
    }

    public void Unload()
    {
        Clear();
        _blur.Unload();
    }

    private void Pass(RenderTarget from, RenderTarget to, Vector2 along, Vector3 tint)
    {
        to.Begin();
        Fill(from, along, tint);
    }

    private void Fill(RenderTarget from, Vector2 along, Vector3 tint)
    {
        RenderState.FullScreen.Apply();
        _blur.Use();
        _blur.SetTexture("picture", 0, from.TextureId);
        _blur.Set("along", along);
        _blur.Set("tint", tint);
        fill.Draw();
    }
}
