using Engine.Rendering.Materials;

namespace Engine.UI.Graphics;

/// <summary>The settings that materials of UI graphics know.</summary>
public static class UiMaterials
{
    /// <summary>0 leaves the colours, 1 leaves only their brightness.</summary>
    public static readonly PropertyId GrayscaleStrength = "_GrayscaleStrength";

    /// <summary>Multiplies the colours, not the alpha.</summary>
    public static readonly PropertyId ColorMultiplier = "_ColorMultiplier";

    /// <summary>What graphics without a material of their own use.</summary>
    public static Material Default { get; } =
        new(
            new Shader(
                "UI",
                """
                // blend: premultiplied
                uniform float _GrayscaleStrength; // 0
                uniform float _ColorMultiplier; // 1
                """
            )
        );
}

/// <summary>A component that gives the graphic on its object another material whenever the graphic is painted.</summary>
public interface IMaterialModifier
{
    Material GetModifiedMaterial(Material material);
}

/// <summary>Changes the mesh of the graphic on its object after it was built.</summary>
public interface IMeshModifier
{
    void ModifyMesh(UiMesh mesh);
}
