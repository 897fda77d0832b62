using Raylib_cs;

namespace Embermoor.Engine;

/// <summary>The faces that aren't drawn. The device has the same numbers for them.</summary>
internal enum Cull { Fronts = 0, Backs = 1, None }

/// <summary>Whether what lies behind something is hidden, and whether what is drawn hides other things in turn.</summary>
internal enum Depth { Off, Test, TestAndWrite }

/// <summary>
/// All the state of the device that a pass can choose. Whoever draws or clears applies one first, so that nothing is left over from the pass
/// before.
/// </summary>
internal readonly record struct RenderState(Cull Cull, Depth Depth, bool Blends = false, bool HasColour = true)
{
    public static readonly RenderState Opaque = new(Cull.Backs, Depth.TestAndWrite);
    public static readonly RenderState Transparent = Opaque with { Blends = true };
    public static readonly RenderState DepthOnly = Opaque with { HasColour = false };

    /// <summary>For a mesh that is a little larger than the figure, so that only its far side shows around it.</summary>
    public static readonly RenderState Outline = Transparent with { Cull = Cull.Fronts };

    /// <summary>Sprites and particles don't hide each other.</summary>
    public static readonly RenderState Quads = new(Cull.None, Depth.Test, Blends: true);

    /// <summary>Replaces the picture.</summary>
    public static readonly RenderState FullScreen = new(Cull.None, Depth.Off);

    /// <summary>Over all that is in the picture.</summary>
    public static readonly RenderState Overlay = FullScreen with { Blends = true };

    public void Apply()
    {
        if (Cull == Cull.None)
        {
            Rlgl.DisableBackfaceCulling();
        }
        else
        {
            Rlgl.EnableBackfaceCulling();
            Rlgl.SetCullFace((int)Cull);
        }

        if (Depth == Depth.Off)
            Rlgl.DisableDepthTest();
        else
            Rlgl.EnableDepthTest();
        // Also when there is no test, since clearing obeys it.
        if (Depth == Depth.Test)
            Rlgl.DisableDepthMask();
        else
            Rlgl.EnableDepthMask();

        if (Blends)
        {
            Rlgl.EnableColorBlend();
            Rlgl.SetBlendMode(BlendMode.AlphaPremultiply);
        }
        else
        {
            Rlgl.DisableColorBlend();
        }

        Rlgl.ColorMask(HasColour, HasColour, HasColour, HasColour);
    }
}
