using System.Numerics;

namespace Embermoor.Engine;

/// <summary>The same shapes several times, in a row or in a ring: planks, wall stones, petals, teeth.</summary>
public sealed class Repeat : Cluster
{
    public int Count { get; set; } = 2;

    /// <summary>The offset from one copy to the next.</summary>
    public Vector3 Step { get; set; }

    /// <summary>The rotation from one copy to the next, in degrees. <c>0 60 0</c> six times closes a ring around the origin.</summary>
    public Vector3 Spin { get; set; }

    /// <summary>By how much copies may be lighter or darker: 0.15 is up to 15% either way.</summary>
    public float Vary { get; set; }

    /// <summary>By how many degrees copies may lean from their place.</summary>
    public Vector3 Sway { get; set; }

    public int Seed { get; set; } = 1;

    internal override void Form(MeshBuilder mesh)
    {
        var random = new Random(Seed + mesh.Copy * 101);
        for (var i = 0; i < Count; i++)
        {
            var sway = new Vector3(Spread(), Spread(), Spread()) * Sway;
            var matrix = MeshBuilder.Rotation(Spin * i + sway) * Matrix4x4.CreateTranslation(Step * i);
            Copy(mesh, i + 1, matrix, 1 + Vary * Spread());
        }

        float Spread() => random.NextSingle() * 2 - 1;
    }
}
