using Engine.Assets;
using Engine.Drawing;
using Engine.Text;

namespace PDLX.Kit.Icons;

/// <summary>All icons of the game, for buttons and within texts.</summary>
public static class GameIcons
{
    private static readonly Dictionary<string, IconSprite> Sprites = IconTable.Entries.ToDictionary(
        entry => entry.Name,
        entry => new IconSprite(entry.Name, entry.Shapes)
    );

    private static readonly Dictionary<string, Color?> Colors = IconTable.Entries.ToDictionary(
        entry => entry.Name,
        entry => entry.Color is { } rgb ? Color.FromHex(rgb) : (Color?)null
    );

    public static IEnumerable<IconSprite> All => Sprites.Values;

    public static IconSprite Find(string name) =>
        Sprites.TryGetValue(name, out var icon) ? icon : throw new ArgumentException($"There is no icon '{name}'.", nameof(name));

    /// <summary>The icon's own colour; null when it takes that of its surroundings.</summary>
    public static Color? ColorOf(string name) => Colors.GetValueOrDefault(name);

    /// <summary>The icon painted in its own colour, for use as a picture.</summary>
    public static IconSprite InColor(string name) => new(name, IconTable.Entries.First(entry => entry.Name == name).Shapes, ColorOf(name));

    /// <summary>Puts every icon in its own colour under the address "Icons/" and its name.</summary>
    public static void Register(ContentSystem content)
    {
        foreach (var entry in IconTable.Entries)
            content.Register<Sprite>($"Icons/{entry.Name}", () => InColor(entry.Name));
    }

    /// <summary>Registers the icons with a text library, by name and by character.</summary>
    public static void AddTo(TextLibrary library)
    {
        foreach (var entry in IconTable.Entries)
            library.AddIcon(entry.Name, new TextIcon(Sprites[entry.Name], Colors[entry.Name]), entry.Characters);
    }
}
