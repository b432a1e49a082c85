using Engine.Rendering.Materials;

namespace PDLX.Desktop.Rendering;

/// <summary>Compiles each surface for the passes that really draw it, once.</summary>
internal sealed class SurfacePrograms
{
    private readonly Dictionary<(Shader, SurfaceVariant), SurfaceProgram> programs = [];

    public SurfaceProgram Find(Shader shader, SurfaceVariant variant)
    {
        if (!programs.TryGetValue((shader, variant), out var program))
            programs[(shader, variant)] = program = new SurfaceProgram(shader, variant);
        return program;
    }
}
