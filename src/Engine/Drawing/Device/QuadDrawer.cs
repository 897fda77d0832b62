using System.Numerics;
using Raylib_cs;

namespace Embermoor.Engine;

/// <summary>Draws batches of textured quads.</summary>
internal sealed unsafe class QuadDrawer
{
    private const int Float = 0x1406;

    /// <summary>Indices have 16 bits, so longer batches are drawn in several blocks.</summary>
    private const int Block = 16384;

    private readonly ShaderProgram _shader = new("quad.vert", "quad.frag");
    private readonly DeviceTextures _textures;
    private readonly StreamBuffer _corners = new();
    private readonly uint _array, _indices;
    private uint _filled;

    public QuadDrawer(DeviceTextures textures)
    {
        _textures = textures;
        var indices = new ushort[Block * 6];
        for (var i = 0; i < Block; i++)
        {
            for (var k = 0; k < 6; k++)
                indices[i * 6 + k] = (ushort)(i * 4 + (k < 3 ? k : (k - 1) % 4));
        }

        _array = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(_array);
        fixed (ushort* first = indices)
            _indices = Rlgl.LoadVertexBufferElement(first, indices.Length * 2, false);
        for (var location = 0u; location < 3; location++)
            Rlgl.EnableVertexAttribute(location);
        Rlgl.DisableVertexArray();
    }

    /// <param name="isFlat">The corners are in screen space, and their z holds the desaturation.</param>
    public void Begin(ReadOnlySpan<QuadBatch.Corner> corners, in Matrix4x4 clip, bool isFlat, float opacity = 1)
    {
        _filled = _corners.Fill(corners);
        _shader.Use();
        _shader.Set("clip", clip);
        _shader.Set("isFlat", isFlat ? 1f : 0f);
        _shader.Set("opacity", opacity);
        Rlgl.EnableVertexArray(_array);
    }

    public void Draw(Texture texture, int first, int count)
    {
        _shader.SetTexture("picture", 0, _textures[texture]);
        while (count > 0)
        {
            var (block, start) = Math.DivRem(first, Block);
            var now = Math.Min(count, Block - start);
            var from = block * Block * 4 * sizeof(QuadBatch.Corner);
            Rlgl.EnableVertexBuffer(_filled);
            Rlgl.SetVertexAttribute(0, 3, Float, false, sizeof(QuadBatch.Corner), from);
            Rlgl.SetVertexAttribute(1, 2, Float, false, sizeof(QuadBatch.Corner), from + 12);
            Rlgl.SetVertexAttribute(2, 4, Float, false, sizeof(QuadBatch.Corner), from + 20);
            Rlgl.DrawVertexArrayElements(start * 6, now * 6, null);
            (first, count) = (first + now, count - now);
        }
    }

    public void Draw(QuadBatch batch, in Matrix4x4 clip, float opacity = 1)
    {
        if (batch.Count == 0)
            return;

        Begin(batch.Corners, clip, isFlat: false, opacity);
        foreach (var (texture, first, count) in batch.Runs)
            Draw(texture, first, count);
    }

    public void Unload()
    {
        _shader.Unload();
        _corners.Unload();
        Rlgl.UnloadVertexBuffer(_indices);
        Rlgl.UnloadVertexArray(_array);
    }
}
