using Raylib_cs;

namespace Embermoor.Engine;

/// <summary>A quad from -1 to 1, for full-screen passes and for the ground.</summary>
internal sealed unsafe class FullScreenQuad
{
    private readonly uint _array, _corners;

    public FullScreenQuad()
    {
        _array = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(_array);
        var corners = stackalloc float[] { -1, -1, 1, -1, 1, 1, -1, -1, 1, 1, -1, 1 };
        _corners = Rlgl.LoadVertexBuffer(corners, 12 * sizeof(float), false);
        Rlgl.SetVertexAttribute(0, 2, 0x1406, false, 0, 0);
        Rlgl.EnableVertexAttribute(0);
        Rlgl.DisableVertexArray();
    }

    public void Draw()
    {
        Rlgl.EnableVertexArray(_array);
        Rlgl.DrawVertexArray(0, 6);
    }

    public void Unload()
    {
        Rlgl.UnloadVertexBuffer(_corners);
        Rlgl.UnloadVertexArray(_array);
    }
}
