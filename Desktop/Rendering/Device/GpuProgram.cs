using System.Globalization;
using System.Text.RegularExpressions;
using PDLX.Content.Art.Shaders;
using Silk.NET.OpenGL;

namespace PDLX.Desktop.Rendering.Device;

/// <summary>A shader that runs. One that doesn't compile stops the game with its file and line.</summary>
internal sealed partial class GpuProgram : GpuResource
{
    private const string Version = "#version 330 core\n";
    private readonly Dictionary<string, int> locations = [];
    private readonly uint id;

    /// <param name="defines">Words that the text asks for with <c>#ifdef</c>.</param>
    public GpuProgram(string name, string text, params ReadOnlySpan<string> defines)
    {
        Name = name;
        var head = Version + string.Concat([.. defines.ToArray().Select(word => $"#define {word}\n")]);
        var vertex = Compile(ShaderType.VertexShader, head + "#define VERTEX\n" + text);
        var fragment = Compile(ShaderType.FragmentShader, head + "#define FRAGMENT\n" + text);
        id = Gl.CreateProgram();
        Gl.AttachShader(id, vertex);
        Gl.AttachShader(id, fragment);
        Gl.LinkProgram(id);
        if (Gl.GetProgram(id, ProgramPropertyARB.LinkStatus) == 0)
            throw new InvalidOperationException($"Shader '{name}' does not link: {Gl.GetProgramInfoLog(id)}");

        Release(vertex);
        Release(fragment);
        if (Gl.GetUniformBlockIndex(id, "Frame") is var block and not uint.MaxValue)
            Gl.UniformBlockBinding(id, block, 0);
    }

    public string Name { get; }

    /// <summary>The names of the set flags in capitals, as the shaders test them.</summary>
    public static IEnumerable<string> DefinesOf<T>(T flags)
        where T : struct, Enum =>
        Enum.GetValues<T>()
            .Where(flag => !flag.Equals(default(T)) && flags.HasFlag(flag))
            .Select(static flag => flag.ToString().ToUpperInvariant());

    public void Use() => Gl.UseProgram(id);

    /// <summary>-1 when the shader doesn't need the setting; setting it then does nothing.</summary>
    public int Locate(string uniform)
    {
        if (!locations.TryGetValue(uniform, out var location))
            locations[uniform] = location = Gl.GetUniformLocation(id, uniform);
        return location;
    }

    public void Set(string uniform, int value) => Gl.Uniform1(Locate(uniform), value);

    public void Set(string uniform, float value) => Gl.Uniform1(Locate(uniform), value);

    public void Set(string uniform, Vector2 value) => Gl.Uniform2(Locate(uniform), value.X, value.Y);

    public void Set(string uniform, Vector3 value) => Gl.Uniform3(Locate(uniform), value.X, value.Y, value.Z);

    public void Set(string uniform, Vector4 value) => Gl.Uniform4(Locate(uniform), value.X, value.Y, value.Z, value.W);

    public void Set(string uniform, in Matrix4x4 value) => Set(Locate(uniform), value);

    public static unsafe void Set(int location, in Matrix4x4 value)
    {
        // Row-major here is column-major in GLSL, so the matrix needs no transposing.
        fixed (Matrix4x4* matrix = &value)
            Gl.UniformMatrix4(location, 1, false, (float*)matrix);
    }

    protected override void Free() => Gl.DeleteProgram(id);

    private uint Compile(ShaderType type, string text)
    {
        var shader = Gl.CreateShader(type);
        Gl.ShaderSource(shader, text);
        Gl.CompileShader(shader);
        if (Gl.GetShader(shader, ShaderParameterName.CompileStatus) != 0)
            return shader;

        var log = Gl.GetShaderInfoLog(shader);
        var line = ErrorLine().Match(log) is { Success: true } match ? int.Parse(match.Groups[1].Value, CultureInfo.InvariantCulture) : 1;
        throw new InvalidOperationException(
            $"Shader '{Name}' does not compile at {ShaderFiles.Locate(text, line)}: {string.Join('\n', log.Trim().Split('\n').Take(3))}"
        );
    }

    /// <summary>A program keeps the shaders that are attached to it, with everything that their compilation left.</summary>
    private void Release(uint shader)
    {
        Gl.DetachShader(id, shader);
        Gl.DeleteShader(shader);
    }

    [GeneratedRegex(@"\b0[:(](\d+)")]
    private static partial Regex ErrorLine();
}
