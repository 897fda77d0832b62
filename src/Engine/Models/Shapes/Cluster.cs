using System.Numerics;

namespace Embermoor.Engine;

/// <summary>Shapes that are transformed and coloured together.</summary>
public class Cluster : Shape
{
    public List<Shape> Shapes { get; set; } = [];
    public float Scale { get; set; } = 1;

    internal override void Form(MeshBuilder mesh) => Copy(mesh, 0, Matrix4x4.Identity, 1);

    private protected void Copy(MeshBuilder mesh, int number, Matrix4x4 matrix, float value)
    {
        foreach (var shape in Shapes)
            mesh.Add(shape, Matrix4x4.CreateScale(Scale) * matrix, value, number);
    }
}
