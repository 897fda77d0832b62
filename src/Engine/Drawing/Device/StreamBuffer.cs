using Raylib_cs;

namespace Embermoor.Engine;

/// <summary>
/// A GPU buffer that is refilled up to seven times a rendered frame. Several buffers rotate, since the GPU may still be reading what this
/// frame and the two before it have put there, and some drivers would wait for it.
/// </summary>
internal sealed unsafe class StreamBuffer
{
    private readonly (uint Id, int Size)[] _copies = new (uint, int)[24];
    private int _turn;

    public uint Fill<T>(ReadOnlySpan<T> data) where T : unmanaged
    {
        _turn = (_turn + 1) % _copies.Length;
        ref var copy = ref _copies[_turn];
        var size = data.Length * sizeof(T);
        if (copy.Size < size || copy.Id == 0)
        {
            if (copy.Id != 0)
                Rlgl.UnloadVertexBuffer(copy.Id);
            copy.Size = Math.Max(size * 3 / 2, 16384);
            copy.Id = Rlgl.LoadVertexBuffer(null, copy.Size, true);
        }

        fixed (T* first = data)
        {
            if (size > 0)
                Rlgl.UpdateVertexBuffer(copy.Id, first, size, 0);
        }

        return copy.Id;
    }

    public void Unload()
    {
        foreach (var (id, _) in _copies)
        {
            if (id != 0)
                Rlgl.UnloadVertexBuffer(id);
        }
    }
}
