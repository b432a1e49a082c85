using Engine.Rendering.Materials;
using Engine.Rendering.Meshes;
using PDLX.Content.Art.Shaders;

namespace PDLX.Content.Art.Places;

/// <summary>Somebody in a grandstand: a flat picture that turns to the camera, because there are thousands of them.</summary>
public static class Spectator
{
    private static readonly Lazy<Material> Painted = new(static () =>
        new Material(ShaderFiles.Surface("Spectators"), "spectators").Set("_MainTex", SpectatorPicture.Paint())
    );

    public static Material Material => Painted.Value;

    /// <summary>From the height of the seat's foot.</summary>
    public static Mesh Seated { get; } = BuildSeated();

    private static Mesh BuildSeated()
    {
        const float x = SpectatorPicture.Width / 2f;
        var card = new MeshBuilder();
        card.Quad(
            new Vector3(-x, 0f, 0f),
            new Vector3(-x, SpectatorPicture.Height, 0f),
            new Vector3(x, SpectatorPicture.Height, 0f),
            new Vector3(x, 0f, 0f)
        );
        return card.Build("spectator");
    }
}
