using System.Numerics;

namespace Embermoor.Engine;

/// <summary>What objects pass on to those below them while a canvas is drawn.</summary>
internal struct Painting(Matrix3x2 place)
{
    public Matrix3x2 Place = place;
    public float Alpha = 1;

    /// <summary>How much larger than its units everything is shown.</summary>
    public float Zoom = 1;

    /// <summary>The zoom in a few steps, so that a tween doesn't paint every size on its way.</summary>
    public readonly float Sharpness => Zoom <= 0 ? 1 : MathF.Pow(2, MathF.Round(Math.Clamp(MathF.Log2(Zoom), -2, 8) * 2) / 2);

    /// <summary>How the button or other control looks that all this belongs to.</summary>
    public PieceState State;

    /// <summary>No group above has switched the controls off.</summary>
    public bool IsUsable = true;

    public readonly Painting Below(Rectangle child)
    {
        var below = this;
        var local = child.LocalMatrix().Flat();
        below.Place = local * Place;
        below.Zoom = Zoom * MathF.Sqrt(local.M21 * local.M21 + local.M22 * local.M22);
        return below;
    }
}
