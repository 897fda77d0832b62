using System.Numerics;
using System.Reflection;
using System.Text;
using Raylib_cs;

namespace Embermoor.Engine;

/// <summary>A compiled vertex and fragment shader. Set its uniforms while it is in use.</summary>
internal sealed unsafe class ShaderProgram
{
    private readonly uint _id;
    private readonly Dictionary<string, int> _locations = [];

    /// <param name="define">A preprocessor symbol defined for both shaders.</param>
    public ShaderProgram(string vertex, string fragment, string? define = null)
    {
        var name = $"{fragment} {define}";
        fixed (byte* v = Source(vertex, define), f = Source(fragment, define))
            _id = Rlgl.LoadShaderCode((sbyte*)v, (sbyte*)f);
        if (_id == 0 || _id == Rlgl.GetShaderIdDefault())
            throw new InvalidOperationException($"The shader {name.Trim()} does not compile on this graphics card.");
    }

    public void Use()
    {
        Rlgl.EnableShader(_id);
        foreach (var (name, value) in Material.Global.Values)
            Set(name, value);
    }

    public void Set(string name, float value) => Rlgl.SetUniform(Location(name), &value, (int)ShaderUniformDataType.Float, 1);
    public void Set(string name, Vector2 value) => Rlgl.SetUniform(Location(name), &value, (int)ShaderUniformDataType.Vec2, 1);
    public void Set(string name, Vector3 value) => Rlgl.SetUniform(Location(name), &value, (int)ShaderUniformDataType.Vec3, 1);
    public void Set(string name, Vector4 value) => Rlgl.SetUniform(Location(name), &value, (int)ShaderUniformDataType.Vec4, 1);

    /// <summary>The window library transposes matrices on upload, so ours are transposed beforehand.</summary>
    public void Set(string name, in Matrix4x4 value) => Rlgl.SetUniformMatrix(Location(name), Matrix4x4.Transpose(value));

    /// <summary>Binds a texture to a slot and points the sampler at it.</summary>
    public void SetTexture(string name, int slot, uint texture)
    {
        Rlgl.SetUniform(Location(name), &slot, (int)ShaderUniformDataType.Int, 1);
        Rlgl.ActiveTextureSlot(slot);
        Rlgl.EnableTexture(texture);
        Rlgl.ActiveTextureSlot(0);
    }

    public void Unload() => Rlgl.UnloadShaderProgram(_id);

    private int Location(string name)
    {
        if (_locations.TryGetValue(name, out var location))
            return location;

        fixed (byte* text = Encoding.ASCII.GetBytes(name + '\0'))
            return _locations[name] = Rlgl.GetLocationUniform(_id, (sbyte*)text);
    }

    private static byte[] Source(string name, string? define)
    {
        var text = Read(name).Replace("//light", Read("light.glsl")).Replace("//look", Read("look.glsl"))
            .Replace("//liquid", Read("liquid.glsl"));
        if (define != null)
            text = text.Insert(text.IndexOf('\n') + 1, $"#define {define}\n");
        return Encoding.UTF8.GetBytes(text + '\0');
    }

    private static string Read(string name)
    {
        using var stream = Assembly.GetExecutingAssembly().GetManifestResourceStream("Shaders." + name)!;
        using var reader = new StreamReader(stream);
        return reader.ReadToEnd();
    }
}
