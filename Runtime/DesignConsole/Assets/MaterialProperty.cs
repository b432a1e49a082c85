/*
 * Converts shader properties between a material's typed values and editable text, with the type
 * choosing the getter, setter and format. Colours, matrices and vectors travel as JSON, floats and
 * ints as plain numbers. Write throws for types that IsWritable excludes, so callers check that
 * first.
 */
using System.Globalization;
using Engine.Json;
using Engine.Rendering.Materials;

namespace Lattix.DesignConsole.Assets;

/// <summary>
/// The material screen casts a grid index to this type, so the values must run from 0 without gaps.
/// </summary>
internal enum PropertyType
{
    None,
    Color,
    Float,
    Int,
    Texture,
    Matrix,
    Vector,
}

/// <summary>Reads and writes one shader property of a material as text.</summary>
internal sealed record MaterialProperty(string Name, PropertyType Type)
{
    /// <summary>
    /// None has no value to set, and a texture reads as its name only, from which Write cannot
    /// restore it.
    /// </summary>
    public bool IsWritable => Type is not (PropertyType.None or PropertyType.Texture);

    /// <summary>
    /// Converts by name, so the numbering of the two enums may differ; a kind without a namesake
    /// here makes Enum.Parse throw.
    /// </summary>
    public static MaterialProperty Of(ShaderProperty declared) => new(declared.Name, Enum.Parse<PropertyType>($"{declared.Kind}"));

    /// <summary>
    /// None falls to the last arm and reads as empty text without touching the material, which
    /// suits a form that is not filled in yet.
    /// </summary>
    public string Read(Material material) =>
        Type switch
        {
            PropertyType.Color => JsonRecord.Write(material.GetColor(Name)),
            PropertyType.Float => $"{material.GetFloat(Name)}",
            PropertyType.Int => $"{material.GetInt(Name)}",
            PropertyType.Texture => material.GetTexture(Name)?.Name ?? "",
            PropertyType.Matrix => JsonRecord.Write(material.GetMatrix(Name)),
            PropertyType.Vector => JsonRecord.Write(material.GetVector(Name)),
            _ => "",
        };

    /// <exception cref="FormatException">The text is no value of this type.</exception>
    public void Write(Material material, string text) =>
        _ = Type switch
        {
            PropertyType.Color => material.Set(Name, JsonRecord.Read<Color>(text)),
            PropertyType.Float => material.Set(Name, float.Parse(text, CultureInfo.InvariantCulture)),
            PropertyType.Int => material.Set(Name, int.Parse(text, CultureInfo.InvariantCulture)),
            PropertyType.Matrix => material.Set(Name, JsonRecord.Read<Matrix4x4>(text)),
            PropertyType.Vector => material.Set(Name, JsonRecord.Read<Vector4>(text)),
            _ => throw new InvalidOperationException($"The {Type} property '{Name}' cannot be set from text."),
        };
}
