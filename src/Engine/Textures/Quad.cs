namespace Embermoor.Engine;

/// <summary>An axis-aligned textured quad in screen units, y up. Text and sprites are drawn from these.</summary>
public struct Quad
{
    public Texture Texture;
    public float Left, Bottom, Right, Top;

    /// <summary>Left side and top; <see cref="U1"/> and <see cref="V1"/> are right side and bottom.</summary>
    public float U0, V0, U1, V1;
    public Colour TopColour, BottomColour;
}
