using System.Numerics;

namespace Embermoor.Engine;

/// <summary>The light that one camera sees: sun and shadows, sky, lamps and mist.</summary>
internal sealed class Lighting(QuadDrawer drawer)
{
    private readonly ShadowMap _shadows = new();
    private readonly LampMap _lamps = new(drawer);
    private Atmosphere _atmosphere = Atmosphere.Default;
    private Vector3 _toSun, _sunColour;
    private View _view;

    /// <summary>Renders what the shaders look up: shadows and lamps.</summary>
    public void Render(DrawSources drawn, Camera camera, in View view, MeshDrawer meshes)
    {
        _view = view;
        _atmosphere = drawn.Atmospheres is [.., var last] ? last : Atmosphere.Default;
        (_toSun, _sunColour) = drawn.Lights is [.., var sun]
            ? (Vector3.Normalize(sun.From), sun.Colour.Rgb * sun.Intensity)
            : (Vector3.UnitY, default);
        _shadows.Render(meshes, _toSun, view);
        _lamps.Render(drawn.Lamps, camera.Mask, view);
    }

    /// <summary>
    /// Sets the view and the light in a shader that includes light.glsl. Texture slots 1 and 2 belong to the light until the camera is drawn.
    /// </summary>
    public void Apply(ShaderProgram shader)
    {
        shader.Use();
        shader.Set("clip", _view.Clip);
        shader.Set("eye", _view.Point.Eye);
        shader.Set("sunClip", _shadows.Clip);
        shader.Set("toSun", _toSun);
        shader.Set("sunColour", _sunColour);
        shader.Set("skyColour", _atmosphere.Sky.Rgb);
        shader.Set("earthColour", _atmosphere.Earth.Rgb);
        shader.Set("mistColour", _atmosphere.Mist.Rgb);
        shader.Set("mistPlace", new Vector4(
            _view.Focus.Z + _atmosphere.MistFrom, _atmosphere.MistDepth, _atmosphere.MistMost, Quality.HasShadows ? 1 : 0));
        shader.Set("lampArea", _lamps.Area);
        shader.Set("rimLight", 0.55f);
        shader.SetTexture("shadows", 1, _shadows.TextureId);
        shader.SetTexture("lamps", 2, _lamps.TextureId);
    }

    public void Unload()
    {
        _shadows.Unload();
        _lamps.Unload();
    }
}
