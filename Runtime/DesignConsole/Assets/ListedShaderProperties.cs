using System.Runtime.CompilerServices;
using Engine.Rendering.Materials;

namespace Lattix.DesignConsole.Assets;

/// <summary>The properties that the material screen lists for each shader. Changes to a list last as long as its shader.</summary>
internal static class ListedShaderProperties
{
    private static readonly ConditionalWeakTable<Shader, List<MaterialProperty>> Lists = [];

    /// <summary>At first a fixed list for the two standard shaders, and for any other the properties that it declares.</summary>
    public static List<MaterialProperty> Of(Shader shader) => Lists.GetValue(shader, CreateList);

    private static List<MaterialProperty> CreateList(Shader shader) =>
        shader.Name switch
        {
            "Standard" => StandardList(new("_Metallic", PropertyType.Float)),
            "Standard (Specular setup)" => StandardList(new("_SpecColor", PropertyType.Color)),
            _ => [.. shader.Properties.Where(static property => property.Kind != PropertyKind.Texture).Select(MaterialProperty.Of)],
        };

    private static List<MaterialProperty> StandardList(MaterialProperty reflectance) =>
        [
            new("_Color", PropertyType.Color),
            new("_Cutoff", PropertyType.Float),
            new("_Glossiness", PropertyType.Float),
            new("_GlossMapScale", PropertyType.Float),
            new("_SmoothnessTextureChannel", PropertyType.Int),
            reflectance,
            new("_SpecularHighlights", PropertyType.Float),
            new("_GlossyReflections", PropertyType.Float),
            new("_BumpScale", PropertyType.Float),
            new("_Parallax", PropertyType.Float),
            new("_OcclusionStrength", PropertyType.Float),
            new("_EmissionColor", PropertyType.Color),
            new("_DetailNormalMapScale", PropertyType.Float),
            new("_UVSec", PropertyType.Int),
            new("_Mode", PropertyType.Int),
            new("_SrcBlend", PropertyType.Int),
            new("_DstBlend", PropertyType.Int),
            new("_ZWrite", PropertyType.Int),
        ];
}
