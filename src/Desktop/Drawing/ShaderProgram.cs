using System.IO;
using System.Text;
using Raylib_cs;

namespace Shoalkin.Desktop.Drawing;

/// <summary>
/// A program on the graphics card, made from two files in assets/shaders when it is first used. A file takes in others with #include,
/// and each option is defined before its text.
/// </summary>
internal sealed unsafe class ShaderProgram(string vertexFile, string fragmentFile, params string[] options) : IDisposable
{
    private readonly Dictionary<string, int> uniforms = [];
    private uint id;

    public void Use()
    {
        if (id == 0) { id = Make(); }
        Rlgl.EnableShader(id);
    }

    // A uniform that the card's compiler found unused is skipped.

    public void Set(string uniform, float value) => Send(uniform, &value, ShaderUniformDataType.Float);

    public void Set(string uniform, int value) => Send(uniform, &value, ShaderUniformDataType.Int);

    public void Set(string uniform, Vector2 value) => Send(uniform, &value, ShaderUniformDataType.Vec2);

    public void Set(string uniform, Vector3 value) => Send(uniform, &value, ShaderUniformDataType.Vec3);

    public void Set(string uniform, Vector4 value) => Send(uniform, &value, ShaderUniformDataType.Vec4);

    public void Set(string uniform, ReadOnlySpan<Vector4> values)
    {
        fixed (Vector4* first = values) { Send(uniform, first, ShaderUniformDataType.Vec4, values.Length); }
    }

    public void Set(string uniform, ReadOnlySpan<Vector3> values)
    {
        fixed (Vector3* first = values) { Send(uniform, first, ShaderUniformDataType.Vec3, values.Length); }
    }

    /// <param name="matrix">For row vectors, as everywhere in the game; the shader gets it for columns.</param>
    public void Set(string uniform, Matrix4x4 matrix)
    {
        int location = Find(uniform);
        if (location >= 0) { Rlgl.SetUniformMatrix(location, Matrix4x4.Transpose(matrix)); }
    }

    public void Set(string sampler, int slot, uint texture)
    {
        Set(sampler, slot);
        Rlgl.ActiveTextureSlot(slot);
        Rlgl.EnableTexture(texture);
        // Bringing a picture to the card takes away the one in the slot in use. The first is set before each drawing anyway.
        Rlgl.ActiveTextureSlot(0);
    }

    public void Dispose()
    {
        if (id != 0) { Rlgl.UnloadShaderProgram(id); }
    }

    private uint Make()
    {
        fixed (byte* vertexText = Read(vertexFile), fragmentText = Read(fragmentFile))
        {
            uint made = Rlgl.LoadShaderCode((sbyte*)vertexText, (sbyte*)fragmentText);
            return made != 0 && made != Rlgl.GetShaderIdDefault() ? made
                : throw new InvalidOperationException($"The shader {vertexFile} + {fragmentFile} ({string.Join(", ", options)}) does not compile; the log has the reason.");
        }
    }

    private void Send(string uniform, void* value, ShaderUniformDataType type, int count = 1)
    {
        int location = Find(uniform);
        if (location >= 0) { Rlgl.SetUniform(location, value, (int)type, count); }
    }

    private int Find(string uniform)
    {
        if (uniforms.TryGetValue(uniform, out int location)) { return location; }
        fixed (byte* name = Encoding.ASCII.GetBytes(uniform + "\0"))
        {
            location = Rlgl.GetLocationUniform(id, (sbyte*)name);
        }
        uniforms.Add(uniform, location);
        return location;
    }

    /// <summary>
    /// Without the options that a file says nothing of: a driver keeps what it has made of a text, and programs that only differ in how
    /// they colour pixels place corners alike.
    /// </summary>
    private byte[] Read(string file)
    {
        var text = new StringBuilder();
        foreach (string line in File.ReadLines(PathOf(file)))
        {
            if (line.StartsWith("#include", StringComparison.Ordinal)) { text.Append(File.ReadAllText(PathOf(line.Split('"')[1]))); }
            else { text.Append(line).Append('\n'); }
        }
        string all = text.ToString();
        int afterVersion = all.IndexOf('\n', StringComparison.Ordinal) + 1;
        foreach (string option in options)
        {
            if (all.Contains(option.Split(' ')[0], StringComparison.Ordinal)) { text.Insert(afterVersion, $"#define {option}\n"); }
        }
        return Encoding.UTF8.GetBytes(text.Append('\0').ToString());
    }

    private static string PathOf(string file) => Path.Combine(AppContext.BaseDirectory, "assets", "shaders", file);
}
