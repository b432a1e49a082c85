/*
 * Compiles two GLSL texts through rlgl and links them into one program, whose number is kept in Id
 * until Dispose. The constructor throws at the first stage that yields 0, with the last problem
 * from the device log, so a constructed instance has a linked program. Creating and using it needs
 * a current OpenGL context.
 */
using System.Text;
using PDLX.Desktop.Window;
using Raylib_cs;

namespace PDLX.Desktop.Drawing;

/// <summary>A vertex and a fragment shader, ready to draw. One that does not compile is a fault of the game and ends it.</summary>
public sealed class ShaderProgram : IDisposable
{
    private const int FragmentKind = 0x8B30;
    private const int VertexKind = 0x8B31;

    public ShaderProgram(string name, string vertexText, string fragmentText)
    {
        var vertex = Compile($"{name} (vertex)", vertexText, VertexKind);
        var fragment = Compile($"{name} (fragment)", fragmentText, FragmentKind);
        Id = Rlgl.LoadShaderProgram(vertex, fragment);
        if (Id == 0)
            throw new InvalidOperationException($"Shader '{name}' does not link: {DeviceLog.LastProblem}");
    }

    public uint Id { get; }

    /// <summary>
    /// A name that the linked program does not use gives -1, also when the compiler has removed the
    /// uniform; OpenGL ignores values set there.
    /// </summary>
    public unsafe int FindUniform(string name)
    {
        // C expects a closing zero byte, which GetBytes does not add. The array stays pinned only
        // during the call.
        fixed (byte* text = Encoding.UTF8.GetBytes(name + '\0'))
            return Rlgl.GetLocationUniform(Id, (sbyte*)text);
    }

    /// <summary>Sets a number or a vector of the shader in use.</summary>
    public static unsafe void Set(int uniform, float value) => Rlgl.SetUniform(uniform, &value, (int)ShaderUniformDataType.Float, 1);

    /// <summary>
    /// Acts on whichever program is enabled, not on an instance, so enable the right one first.
    /// </summary>
    public static unsafe void Set(int uniform, Vector2 value) => Rlgl.SetUniform(uniform, &value, (int)ShaderUniformDataType.Vec2, 1);

    public static unsafe void Set(int uniform, Vector4 value) => Rlgl.SetUniform(uniform, &value, (int)ShaderUniformDataType.Vec4, 1);

    public void Dispose() => Rlgl.UnloadShaderProgram(Id);

    private static unsafe uint Compile(string name, string text, int kind)
    {
        fixed (byte* code = Encoding.UTF8.GetBytes(text + '\0'))
        {
            var shader = Rlgl.CompileShader((sbyte*)code, kind);
            return shader != 0 ? shader : throw new InvalidOperationException($"Shader '{name}' does not compile: {DeviceLog.LastProblem}");
        }
    }
}
