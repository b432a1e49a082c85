using Engine.Rendering.Materials;
using Engine.Rendering.Meshes;
using PDLX.Content.Art.Shaders;

namespace PDLX.Content.Art.Places;

/// <summary>The light around a lamp, which the lens adds: a square that turns to the camera and is as large as its object's scale.</summary>
public static class Glare
{
    public static Material Material { get; } = Create("glare");

    public static Mesh Square { get; } = BuildSquare();

    /// <summary>For lamps whose strength changes.</summary>
    public static Material Create(string name) => new(ShaderFiles.Surface("Glow"), name) { IsInstanced = true };

    private static Mesh BuildSquare()
    {
        var square = new MeshBuilder();
        square.Quad(new Vector3(-1f, -1f, 0f), new Vector3(-1f, 1f, 0f), new Vector3(1f, 1f, 0f), new Vector3(1f, -1f, 0f));
        return square.Build("glare");
    }
}
