using System.Numerics;

namespace Embermoor.Engine;

/// <summary>One thin triangle, seen from both sides: tatters, feathers, blades of grass.</summary>
public sealed class Leaf : Shape
{
    public Vector3 A { get; set; }
    public Vector3 B { get; set; }
    public Vector3 C { get; set; }

    internal override void Form(MeshBuilder mesh)
    {
        mesh.Facet(A, B, C);
        mesh.Facet(A, C, B);
    }
}
