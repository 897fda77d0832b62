using System.Numerics;

namespace Embermoor.Engine;

/// <summary>The look of one rigid part: a few shapes, turned into triangles when they are first needed.</summary>
public sealed class Mesh : Asset
{
    private Dictionary<string, Mesh>? _painted;
    private MeshData? _data;

    /// <summary>What the part is made of.</summary>
    public List<Shape> Shapes { get; set; } = [];

    /// <summary>How much darker the lower end is. This stands in for the shadow a part casts on itself.</summary>
    public float Shade { get; set; } = 0.25f;

    /// <summary>Colours that shapes may call by name: <c>coat #DCE0EA, cape #B22438</c>.</summary>
    public string Palette { get; set; } = "";

    /// <summary>The triangles. Can be built ahead on any thread; whoever is first wins.</summary>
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
/// Triangles as the graphics card wants them. They run counter-clockwise as seen from outside, in our world of x right, y up and
/// z away: with a view that shows that world the right way round, the usual culling of back faces is the right one.
/// </summary>
public sealed class MeshData
{
    public required Vector3[] Positions { get; init; }
    public required Vector3[] Normals { get; init; }

    /// <summary>Normals averaged over each shape, along which the outline grows. Never zero; the fourth number is 1.</summary>
    public required Vector4[] Tangents { get; init; }

    /// <summary>Red, green, blue and the inverse of the glow: 0 shines by itself. Four bytes a vertex.</summary>
    public required byte[] Colours { get; init; }

    public required ushort[] Indices { get; init; }

    /// <summary>The lowest and the highest corner of the box around everything.</summary>
    public required Vector3 Low { get; init; }
    public required Vector3 High { get; init; }

    /// <summary>The copy on the graphics card, once it has been drawn.</summary>
    internal DeviceMesh? Device { get; set; }
}
