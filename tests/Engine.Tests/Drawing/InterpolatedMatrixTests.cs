using System.Numerics;
using Embermoor.Engine;

namespace Engine.Tests.Drawing;

public class InterpolatedMatrixTests
{
    [Theory]
    [InlineData(1.5f, 20, true)]
    [InlineData(2.5f, 0, false)]
    [InlineData(0.1f, 170, false)]
    public void Rendering_interpolates_a_move_but_not_a_teleport(float step, float turn, bool isShown)
    {
        var place = new InterpolatedMatrix();
        place.Record(Matrix4x4.Identity);
        place.Record(Matrix4x4.CreateRotationY(turn * MathF.PI / 180) * Matrix4x4.CreateTranslation(step, 0, 0));

        place.At(0.5f, out var shown);
        Assert.Equal(isShown ? step / 2 : step, shown.M41, 4);

        place.Reset();
        place.Record(Matrix4x4.Identity);
        place.At(0.5f, out shown);
        Assert.Equal(Matrix4x4.Identity, shown);
    }
}
