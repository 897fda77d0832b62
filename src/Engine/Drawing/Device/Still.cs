using System.Numerics;
using Raylib_cs;

namespace Embermoor.Engine;

/// <summary>The world's picture, taken once, blurred and darkened, for windows to stand in front of.</summary>
internal sealed class Still(ScreenFill fill)
{
    private const int Smaller = 4;
    private static readonly Vector3 Dusk = new(0.62f, 0.51f, 0.7f);

    private readonly ShaderProgram _blur = new("screen.vert", "blur.frag");
    private Target? _first, _second;

    public bool IsTaken => _first != null;

    public void Take(Target picture)
    {
        Forget();
        int width = Math.Max(1, picture.Width / Smaller), height = Math.Max(1, picture.Height / Smaller);
        (_first, _second) = (Target.Colours(width, height), Target.Colours(width, height));
        Pass(picture, _first, default, Dusk);
        Pass(_first, _second, new Vector2(1.1f / width, 0), Vector3.One);
        Pass(_second, _first, new Vector2(0, 1.1f / height), Vector3.One);
    }

    /// <summary>Fills what is being drawn.</summary>
    public void Draw() => Fill(_first!, default, Vector3.One);

    public void Forget()
    {
        _first?.Unload();
        _second?.Unload();
        _first = _second = null;
    }

    public void Unload()
    {
        Forget();
        _blur.Unload();
    }

    private void Pass(Target from, Target to, Vector2 along, Vector3 tint)
    {
        to.Begin();
        Fill(from, along, tint);
    }

    private void Fill(Target from, Vector2 along, Vector3 tint)
    {
        Rlgl.DisableDepthTest();
        Rlgl.DisableBackfaceCulling();
        Rlgl.DisableColorBlend();
        _blur.Use();
        _blur.SetPicture("picture", 0, from.Picture);
        _blur.Set("along", along);
        _blur.Set("tint", tint);
        fill.Draw();
    }
}
