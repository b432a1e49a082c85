using PDLX.Content.Art.Shaders;
using PDLX.Desktop.Rendering.Device;
using Silk.NET.OpenGL;

namespace PDLX.Desktop.Rendering;

/// <summary>A shader that goes over a whole picture.</summary>
internal sealed class ScreenPass(string name, params string[] defines)
{
    private static uint emptyVertexArray;

    public GpuProgram Program { get; } = new(name, ShaderFiles.Read(name), defines);

    /// <summary>Makes the shader current, so that its settings can be given.</summary>
    public ScreenPass Begin()
    {
        var gl = Gpu.Gl;
        gl.Disable(EnableCap.DepthTest);
        gl.Disable(EnableCap.CullFace);
        gl.Disable(EnableCap.Blend);
        Program.Use();
        return this;
    }

    public ScreenPass Texture(string uniform, int unit, uint texture)
    {
        TextureTable.Bind(unit, texture);
        Program.Set(uniform, unit);
        return this;
    }

    public void Draw()
    {
        var gl = Gpu.Gl;
        if (emptyVertexArray == 0)
            emptyVertexArray = gl.GenVertexArray();
        gl.BindVertexArray(emptyVertexArray);
        gl.DrawArrays(PrimitiveType.Triangles, 0, 3);
    }
}
