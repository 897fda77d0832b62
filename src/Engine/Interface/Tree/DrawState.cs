using System.Numerics;

namespace Embermoor.Engine;

/// <summary>The state that children inherit from their parent while a canvas is drawn.</summary>
internal struct DrawState(Matrix3x2 matrix)
{
    public Matrix3x2 Matrix = matrix;
    public float Alpha = 1;

    /// <summary>How much larger than its units everything is shown.</summary>
    public float Zoom = 1;

    /// <summary>The zoom rounded to a few steps, so that a scale tween doesn't repaint images at every size.</summary>
    public readonly float Sharpness =>
        Zoom <= 0 ? 1 : RestingZoom * MathF.Pow(2, MathF.Round(Math.Clamp(MathF.Log2(Zoom / RestingZoom), -2, 8) * 2) / 2);

    /// <summary>The part of the zoom that lasts. Text and icons are painted for exactly this.</summary>
    public float RestingZoom = 1;

    /// <summary>The state of the button or other control that the object belongs to.</summary>
    public PieceState State;

    /// <summary>No group above has switched the controls off.</summary>
    public bool IsUsable = true;

    public readonly DrawState Below(Rectangle child)
    {
        var below = this;
        var local = child.LocalMatrix().Flat();
        below.Matrix = local * Matrix;
        below.Zoom = Zoom * MathF.Sqrt(local.M21 * local.M21 + local.M22 * local.M22);
        below.RestingZoom *= child.Parts.RestingScale;
        return below;
    }
}
