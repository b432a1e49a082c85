using PDLX.Content.Art.Shaders;
using PDLX.Desktop.Rendering.Device;
using Silk.NET.OpenGL;

namespace PDLX.Desktop.Rendering;

/// <summary>A full-screen shader pass.</summary>
internal sealed class ScreenPass(string name, params string[] defines) : GpuResource
{
    /// <summary>The driver requires a bound vertex array, although the shader generates its own vertices.</summary>
    private readonly uint emptyVertexArray = Gl.GenVertexArray();

    public GpuProgram Program { get; } = new(name, ShaderFiles.Read(name), defines);

    /// <summary>Makes the shader current, so that its settings can be given.</summary>
    public ScreenPass Begin()
    {
        Gl.Disable(EnableCap.DepthTest);
        Gl.Disable(EnableCap.CullFace);
        Gl.Disable(EnableCap.Blend);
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
        Gl.BindVertexArray(emptyVertexArray);
        Gl.DrawArrays(PrimitiveType.Triangles, 0, 3);
    }

    protected override void Free()
    {
        Gl.DeleteVertexArray(emptyVertexArray);
        Program.Dispose();
    }
}
