using System.Numerics;

namespace Embermoor.Engine;

/// <summary>Which meshes a pass draws. Figures are those with an outline.</summary>
internal enum MeshSet { Scenery, Figures, SceneryAndFigures, Hedges, Grass, Ghosts, OutlinedGhosts, ShadowCasters }

/// <summary>Draws the meshes that one camera sees, with the shader in use: one call for each batch, whatever its number of instances.</summary>
internal sealed class MeshDrawer
{
    private readonly DeviceCopies<MeshData, DeviceMesh> _meshes = new(static mesh => mesh.Unload(), static data => data.Device = null);
    private readonly StreamBuffer _instances = new();
    private List<DrawList.Entry> _entries = [];
    private uint _filled;

    /// <summary>In this rendered frame.</summary>
    public int Calls { get; private set; }
    public int Instances { get; private set; }

    /// <summary>Called once per rendered frame.</summary>
    public void Begin()
    {
        Calls = Instances = 0;
        _meshes.Sweep();
    }

    /// <summary>Called once for each camera.</summary>
    public void Fill(DrawList list)
    {
        _entries = list.Entries;
        _filled = _instances.Fill(list.Matrices);
    }

    public void Draw(MeshSet set, InstanceRange range)
    {
        foreach (var entry in _entries)
        {
            if (Contains(set, entry.Batch.Kind))
                Draw(entry, range);
        }
    }

    /// <summary>Those with a material come last, and shine as it says.</summary>
    public void DrawShining(MeshSet set, InstanceRange range, ShaderProgram shader)
    {
        shader.Set("shine", Vector3.Zero);
        foreach (var entry in _entries)
        {
            if (entry.Batch.Kind.Material == null && Contains(set, entry.Batch.Kind))
                Draw(entry, range);
        }

        foreach (var entry in _entries)
        {
            if (entry.Batch.Kind.Material is not { } material || !Contains(set, entry.Batch.Kind))
                continue;

            shader.Set("shine", material.Emission);
            Draw(entry, range);
        }
    }

    public void Unload()
    {
        _meshes.Unload();
        _instances.Unload();
    }

    private void Draw(in DrawList.Entry entry, InstanceRange range)
    {
        var (first, count) = entry.Find(range);
        if (count == 0)
            return;

        var mesh = entry.Batch.Kind.Mesh.Data;
        if (mesh.Device == null)
            _meshes.Add(mesh, mesh.Device = new DeviceMesh(mesh));
        mesh.Device.Draw(_filled, first, count);
        Calls++;
        Instances += count;
    }

    private static bool Contains(MeshSet set, in MeshKind kind) => set switch
    {
        MeshSet.Scenery => kind is { Layer: MeshLayer.Solid, Line: false },
        MeshSet.Figures => kind is { Layer: MeshLayer.Solid, Line: true },
        MeshSet.SceneryAndFigures => kind.Layer == MeshLayer.Solid,
        MeshSet.Hedges => kind.Layer == MeshLayer.Hedge,
        MeshSet.Grass => kind.Layer == MeshLayer.Grass,
        MeshSet.Ghosts => kind.Layer == MeshLayer.Ghost,
        MeshSet.OutlinedGhosts => kind is { Layer: MeshLayer.Ghost, Line: true },
        MeshSet.ShadowCasters => kind is { CastsShadow: true, Layer: MeshLayer.Solid or MeshLayer.Shadow },
        _ => throw new ArgumentOutOfRangeException(nameof(set)),
    };
}
