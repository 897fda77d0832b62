using System.Numerics;

namespace Embermoor.Engine;

/// <summary>A blob shadow for objects that cast no real shadow: always for ghosts, for all others at the lowest quality.</summary>
public sealed class GroundShadow : Component, IWorldQuads
{
    private static readonly Colour Dark = new(0.05f, 0.05f, 0.1f, 0.75f);

    public float Radius { get; set; } = 0.6f;
    public bool Always { get; set; }

    QuadPass IWorldQuads.Pass => QuadPass.Ground;
    int IWorldQuads.Layer => Object.Layer;
    Transform IWorldQuads.Follows => Transform;

    void IWorldQuads.Emit(QuadBatch quads, in ViewPoint view)
    {
        if (Quality.HasShadows && !Always)
            return;

        var size = Radius * Transform.Scale.X;
        QuadShape.Add(quads, TextureRegion.Of(EffectSprite.Shadow, null, 0), Transform.Position with { Y = 0.03f },
            Vector3.UnitX * size, Vector3.UnitZ * size, Dark, 0);
    }

    private protected override void EngineEnabled() => Runtime.Current.Quads.Add(this);
    private protected override void EngineDisabled() => Runtime.Current.Quads.Remove(this);
}
