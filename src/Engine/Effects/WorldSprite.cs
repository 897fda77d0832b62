using System.Numerics;

namespace Embermoor.Engine;

/// <summary>
/// A picture in the world, as large as its <see cref="Size"/> says and turned as its transform says: marks on the ground, blob
/// shadows, bars.
/// </summary>
public sealed class WorldSprite : Component, IWorldQuads
{
    private const float IconSize = 96;

    public EffectTexture Picture { get; set; } = EffectSprite.Glow;

    /// <summary>An icon in place of the picture.</summary>
    public VectorImage? Icon { get; set; }

    public Colour Colour { get; set; } = Colour.White;

    public float Alpha
    {
        get => Colour.A;
        set => Colour = Colour.WithAlpha(value);
    }

    /// <summary>0 covers what is behind, 1 adds light to it.</summary>
    public float Light { get; set; }

    public Vector2 Size { get; set; } = Vector2.One;

    /// <summary>For strips: how much of the right side is missing, from 0 to 1.</summary>
    public float Offset { get; set; }

    /// <summary>Always turned to the viewer.</summary>
    public bool FacesViewer { get; set; }

    /// <summary>Lies under the feet of figures, not over them.</summary>
    public bool OnGround { get; set; }

    QuadPass IWorldQuads.Pass => OnGround ? QuadPass.Ground : QuadPass.Air;
    int IWorldQuads.Layer => Object.Layer;
    Transform IWorldQuads.Follows => Transform;

    void IWorldQuads.Emit(QuadBatch quads, in ViewPoint view)
    {
        var shown = 1 - Math.Clamp(Offset, 0, 1);
        if (Colour.A <= 0 || shown <= 0)
            return;
        var picture = TextureRegion.Of(Picture, Icon, IconSize);
        ref readonly var world = ref Transform.World;
        Vector3 right = new(world.M11, world.M12, world.M13), up = new(world.M21, world.M22, world.M23);
        if (FacesViewer)
            (right, up) = (view.Right * right.Length(), view.Up * up.Length());
        (right, up) = (right * (Size.X / 2), up * (Size.Y / 2));
        var middle = world.Translation - right * (1 - shown);
        picture = picture with { U1 = picture.U0 + (picture.U1 - picture.U0) * shown };
        QuadShape.Add(quads, picture, middle, right * shown, up, Colour, Light);
    }

    private protected override void EngineEnabled() => Runtime.Current.Quads.Add(this);
    private protected override void EngineDisabled() => Runtime.Current.Quads.Remove(this);
}
