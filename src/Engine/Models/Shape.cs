using System.Numerics;

namespace Embermoor.Engine;

/// <summary>A piece of a mesh.</summary>
[Content]
public abstract class Shape
{
    /// <summary>Left out, a shape takes colour and glow from the cluster around it.</summary>
    public Paint Colour { get; set; }

    /// <summary>From 0 (lit by the scene) to 1 (fully emissive).</summary>
    public float Glow { get; set; }

    public Vector3 At { get; set; }

    /// <summary>Degrees about x, y and z; applied about z first, then x, then y, as everywhere.</summary>
    public Vector3 Turn { get; set; }

    /// <summary>Drawn a second time with left and right exchanged: eyes, ears, shoulders.</summary>
    public bool Mirror { get; set; }

    /// <summary>Adds the shape's triangles, in local space.</summary>
    internal abstract void Form(MeshBuilder mesh);
}
