using System.Globalization;
using System.Text;
using Engine.Rendering.Materials;

namespace PDLX.Content.Art.Shaders;

/// <summary>
/// The shader texts of the game. A new kind of surface is one file in <c>Surfaces/</c>; the renderer adds what all surfaces have in
/// common.
/// </summary>
public static class ShaderFiles
{
    private const string IncludeWord = "#include ";
    private const string PlaceMark = "//@ ";
    private static readonly Dictionary<string, Shader> Surfaces = [];

    /// <summary>Lets code that knows only the engine find surface shaders by name.</summary>
    public static void Register() => Shader.Library = name => Exists(name) ? Surface(name) : null;

    /// <summary>The surface shader of a file's name, the same one each time.</summary>
    public static Shader Surface(string name)
    {
        lock (Surfaces)
        {
            if (!Surfaces.TryGetValue(name, out var shader))
                Surfaces[name] = shader = new Shader(name, Read("varying", "light", name, "surface"));
            return shader;
        }
    }

    /// <summary>
    /// The text of files one after another, each with what it includes, but nothing twice. Marks keep track of where each line comes from.
    /// </summary>
    public static string Read(params ReadOnlySpan<string> names)
    {
        var text = new StringBuilder();
        var read = new HashSet<string>();
        foreach (var name in names)
            Append(text, name, read);
        return text.ToString();
    }

    /// <summary>The file and line that a line of an assembled text comes from, such as "Paint:12".</summary>
    public static string Locate(string text, int line)
    {
        var lines = text.Split('\n');
        for (var i = Math.Min(line, lines.Length) - 1; i >= 0; i--)
        {
            if (!lines[i].StartsWith(PlaceMark, StringComparison.Ordinal))
                continue;

            var words = lines[i][PlaceMark.Length..].Trim().Split(' ');
            return $"{words[0]}:{int.Parse(words[1], CultureInfo.InvariantCulture) + line - i - 2}";
        }

        return $"line {line}";
    }

    private static bool Exists(string name) => typeof(ShaderFiles).Assembly.GetManifestResourceInfo($"shaders/{name}") is not null;

    private static void Append(StringBuilder text, string name, HashSet<string> read)
    {
        if (!read.Add(name))
            return;

        using var stream =
            typeof(ShaderFiles).Assembly.GetManifestResourceStream($"shaders/{name}")
            ?? throw new FileNotFoundException($"There is no shader '{name}'.");
        using var reader = new StreamReader(stream);
        Mark(1);
        for (var number = 1; reader.ReadLine() is { } line; number++)
        {
            if (line.StartsWith(IncludeWord, StringComparison.Ordinal))
            {
                Append(text, line[IncludeWord.Length..].Trim(), read);
                Mark(number + 1);
            }
            else
            {
                text.AppendLine(line);
            }
        }

        void Mark(int number) => text.AppendLine(CultureInfo.InvariantCulture, $"{PlaceMark}{name} {number}");
    }
}
