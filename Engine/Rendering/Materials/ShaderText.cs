/*
 * Turns the text of a shader into its property list, pass names and options by matching two line
 * patterns, without parsing the language. The Shader constructor calls these methods and keeps the
 * results. Lines that fit neither pattern are passed over, while a matching uniform of an unknown
 * type or an option value that cannot be converted throws.
 */
using System.Globalization;
using System.Text.RegularExpressions;

namespace Engine.Rendering.Materials;

/// <summary>
/// Reads what a shader's text says about itself: <c>uniform float _Gloss; // 0.5</c> and
/// <c>uniform vec4 _BaseColor; // color 1 1 1 1</c> are settings, <c>// blend: alpha</c> is an option. A texture that is not set
/// is white, or black when its comment says so.
/// </summary>
internal static partial class ShaderText
{
    public static IReadOnlyList<ShaderProperty> ReadProperties(string shader, string source)
    {
        var properties = new List<ShaderProperty>();
        foreach (Match match in Setting().Matches(source))
        {
            var (type, name, words) = (
                match.Groups["type"].Value,
                match.Groups["name"].Value,
                match.Groups["default"].Value.Split(' ', StringSplitOptions.RemoveEmptyEntries)
            );
            var isColor = words is ["color", ..];
            var kind = type switch
            {
                "float" => PropertyKind.Float,
                "int" => PropertyKind.Int,
                "mat4" => PropertyKind.Matrix,
                "sampler2D" or "samplerCube" => PropertyKind.Texture,
                "vec4" => isColor ? PropertyKind.Color : PropertyKind.Vector,
                _ => throw new FormatException($"Shader '{shader}' has a setting '{name}' of the unknown type '{type}'."),
            };
            var start =
                kind == PropertyKind.Texture
                    ? words is ["black" or "black;", ..]
                        ? Vector4.Zero
                        : Vector4.One
                    : ReadDefault(words.AsSpan(isColor ? 1 : 0));
            // The first declaration wins when a uniform appears twice in the text. Shader builds a
            // dictionary by id from this list, and that would throw on a duplicate.
            if (properties.All(property => property.Name != name))
                properties.Add(new ShaderProperty(name, kind, start));
        }

        return properties;
    }

    /// <summary>
    /// The text "// passes: shadow depth" gives main, shadow, depth; without such a line the result
    /// is main alone.
    /// </summary>
    public static IReadOnlyList<string> ReadPasses(string source) =>
        ["main", .. ReadOption(source, "passes", "").Split(' ', StringSplitOptions.RemoveEmptyEntries)];

    /// <summary>
    /// The first line with the name decides. The name must be one of those listed in the Option
    /// pattern, otherwise the fallback is returned.
    /// </summary>
    public static T ReadOption<T>(string source, string name, T otherwise)
    {
        foreach (Match match in Option().Matches(source))
        {
            if (match.Groups["name"].Value != name)
                continue;

            var value = match.Groups["value"].Value.Trim();
            return typeof(T).IsEnum
                ? (T)Enum.Parse(typeof(T), value, ignoreCase: true)
                : (T)Convert.ChangeType(value, typeof(T), CultureInfo.InvariantCulture);
        }

        return otherwise;
    }

    /// <summary>
    /// Reads up to four numbers and stops at the first word that is not one; the rest stay zero. So
    /// "0.5 gloss" gives (0.5, 0, 0, 0).
    /// </summary>
    private static Vector4 ReadDefault(ReadOnlySpan<string> words)
    {
        var value = Vector4.Zero;
        for (var i = 0; i < Math.Min(words.Length, 4); i++)
        {
            if (!float.TryParse(words[i], CultureInfo.InvariantCulture, out var number))
                break;
            value[i] = number;
        }

        return value;
    }

    /// <summary>
    /// Arrays and uniforms with a precision word before the type do not match, and so do not become
    /// settings.
    /// </summary>
    [GeneratedRegex(@"^\s*uniform\s+(?<type>\w+)\s+(?<name>_\w+)\s*;[ \t]*(//[ \t]*(?<default>[^\r\n]*))?", RegexOptions.Multiline)]
    private static partial Regex Setting();

    [GeneratedRegex(@"^//[ \t]*(?<name>blend|sides|queue|passes):(?<value>[^\r\n]*)", RegexOptions.Multiline)]
    private static partial Regex Option();
}
