using Engine.Json;
using Lattix.DesignConsole;

namespace PDLX.DesignConsole.Multiplayer;

/// <summary>Shows one race file of this device as readable JSON, and deletes it.</summary>
internal sealed class LocalFileScreen : DesignConsoleScreen
{
    /// <exception cref="FormatException">The file holds no JSON object.</exception>
    public LocalFileScreen(string path)
    {
        var data = File.Exists(path) ? ReadData(path) : "";
        AddText(Path.GetFileName(path));
        AddSpace();
        AddButton("Delete", () => Delete(path));
        AddSpace();
        AddCopyButton(() => data);
        AddTextArea(() => data, static _ => { });
    }

    private static string ReadData(string path)
    {
        var game = JsonText.Parse(File.ReadAllText(path)) as JsonMap ?? throw new FormatException($"'{path}' holds no JSON object.");

        // These two members hold JSON as strings.
        foreach (var key in (string[])["GameInfo", "Metadata"])
        {
            if (game.TryGetValue(key, out var value) && value is string json && !string.IsNullOrWhiteSpace(json))
                game[key] = JsonText.Parse(json);
        }

        return JsonText.Write(game, indent: "  ");
    }

    private static void Delete(string path)
    {
        if (File.Exists(path))
            File.Delete(path);
    }
}
