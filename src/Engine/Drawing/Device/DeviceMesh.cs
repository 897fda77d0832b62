using System.Numerics;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Embermoor.Engine;

/// <summary>A mesh on the GPU.</summary>
internal sealed unsafe class DeviceMesh
{
    private const int Byte = 0x1401, Short = 0x1402, Float = 0x1406;
    private const uint FirstRow = 4;

    [StructLayout(LayoutKind.Sequential)]
    private struct Vertex
    {
        public Vector3 Position;
        public short NormalX, NormalY, NormalZ, Spare;
        public short SmoothX, SmoothY, SmoothZ, Spare2;
        public uint Colour;
    }

    private readonly uint _array, _vertices, _indices;
    private readonly int _count;

    public DeviceMesh(MeshData data)
    {
        var vertices = new Vertex[data.Positions.Length];
        var colours = MemoryMarshal.Cast<byte, uint>(data.Colours);
        for (var i = 0; i < vertices.Length; i++)
        {
            Vector3 n = Vector3.Normalize(data.Normals[i]) * 32767, s = data.Tangents[i].AsVector3() * 32767;
            vertices[i] = new Vertex
            {
                Position = data.Positions[i],
                NormalX = (short)n.X,
                NormalY = (short)n.Y,
                NormalZ = (short)n.Z,
                SmoothX = (short)s.X,
                SmoothY = (short)s.Y,
                SmoothZ = (short)s.Z,
                Colour = colours[i],
            };
        }

        _count = data.Indices.Length;
        _array = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(_array);
        fixed (Vertex* v = vertices)
            _vertices = Rlgl.LoadVertexBuffer(v, vertices.Length * sizeof(Vertex), false);
        Attribute(0, 3, Float, false, 0);
        Attribute(1, 3, Short, true, 12);
        Attribute(2, 4, Byte, true, 28);
        Attribute(3, 3, Short, true, 20);
        fixed (ushort* i = data.Indices)
            _indices = Rlgl.LoadVertexBufferElement(i, _count * 2, false);
        for (var row = FirstRow; row < FirstRow + 4; row++)
        {
            Rlgl.EnableVertexAttribute(row);
            Rlgl.SetVertexAttributeDivisor(row, 1);
        }

        Rlgl.DisableVertexArray();
    }

    /// <param name="instances">The instance buffer that holds all matrices.</param>
    public void Draw(uint instances, int first, int count)
    {
        Rlgl.EnableVertexArray(_array);
        Rlgl.EnableVertexBuffer(instances);
        for (var row = 0; row < 4; row++)
            Rlgl.SetVertexAttribute(FirstRow + (uint)row, 4, Float, false, sizeof(Matrix4x4), first * sizeof(Matrix4x4) + row * 16);
        Rlgl.DrawVertexArrayElementsInstanced(0, _count, null, count);
    }

    public void Unload()
    {
        Rlgl.UnloadVertexBuffer(_vertices);
        Rlgl.UnloadVertexBuffer(_indices);
        Rlgl.UnloadVertexArray(_array);
    }

    private static void Attribute(uint location, int size, int type, bool whole, int offset)
    {
        Rlgl.SetVertexAttribute(location, size, type, whole, sizeof(Vertex), offset);
        Rlgl.EnableVertexAttribute(location);
    }
}
