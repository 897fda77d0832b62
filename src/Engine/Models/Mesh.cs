using System.Numerics;

namespace Embermoor.Engine;

/// <summary>The geometry of one rigid part: a few shapes, triangulated when first needed.</summary>
public sealed class Mesh : Asset
{
    private Dictionary<string, Mesh>? _painted;
    private MeshData? _data;

    /// <summary>What the part is made of.</summary>
    public List<Shape> Shapes { get; set; } = [];

    /// <summary>How much darker the lower end is: a cheap stand-in for ambient occlusion.</summary>
    public float Shade { get; set; } = 0.25f;

    /// <summary>Colours that shapes may call by name: <c>coat #DCE0EA, cape #B22438</c>.</summary>
    public string Palette { get; set; } = "";

    /// <summary>The triangles. Can be built ahead on any thread; the first result is kept.</summary>
    public MeshData Data => _data ?? Interlocked.CompareExchange(ref _data, MeshBuilder.Build(this), null) ?? _data;

    /// <summary>The same shapes in other named colours. Equal palettes share one mesh.</summary>
    public Mesh Painted(string palette)
    {
        if (palette == Palette)
            return this;

        _painted ??= [];
        if (!_painted.TryGetValue(palette, out var mesh))
            _painted[palette] = mesh = new Mesh { Shapes = Shapes, Shade = Shade, Palette = palette };
        return mesh;
    }
}

/// <summary>
/// Triangles in the GPU's format. They wind counter-clockwise seen from outside in our left-handed world (x right, y up, z away), so
/// ordinary back-face culling works with our view matrices.
/// </summary>
public sealed class MeshData
{
    public required Vector3[] Positions { get; init; }
    public required Vector3[] Normals { get; init; }

    /// <summary>Normals averaged over each shape, along which the outline grows. Never zero; the fourth number is 1.</summary>
    public required Vector4[] Tangents { get; init; }

    /// <summary>Red, green, blue and the inverse of the glow: 0 is fully emissive. Four bytes per vertex.</summary>
    public required byte[] Colours { get; init; }

    public required ushort[] Indices { get; init; }

    /// <summary>The minimum and maximum corner of the bounding box.</summary>
    public required Vector3 Low { get; init; }
    public required Vector3 High { get; init; }

    /// <summary>The GPU copy, once it has been drawn.</summary>
    internal DeviceMesh? Device { get; set; }
}
