using Engine.Json;
using PDLX.Menu.ContentElements;

namespace PDLX.Menu.News;

/// <summary>An element of a page of news, with its children.</summary>
public sealed class NewsContentEntry
{
    public NewsContentEntryType EntryType { get; set; }

    /// <summary>The settings that the element's configurable UI component applies.</summary>
    public JsonMap Configuration { get; set; } = [];

    public List<NewsContentEntry> Children { get; set; } = [];

    /// <summary>The action of a button: its type, a colon and the argument.</summary>
    public string Action { get; set; } = "";

    public bool DismissDialogOnClick { get; set; }

    public bool IsButtonStyle => EntryType.IsButton();

    public bool IsContainer => EntryType.IsContainer();

    /// <summary>Whether there is at least one entry, and none that is null or invalid. Remote configuration can leave anything null.</summary>
    public static bool AreValid(List<NewsContentEntry>? entries) =>
        entries is { Count: > 0 } && entries.TrueForAll(static entry => entry?.IsValid() == true);

    /// <summary>False when this element or one inside it would show nothing, or is a button without an effect.</summary>
    public bool IsValid() =>
        IsContainer
            ? AreValid(Children)
            : Enum.IsDefined(EntryType)
                && Configuration is { Count: > 0 }
                && (!IsButtonStyle || DismissDialogOnClick || !string.IsNullOrEmpty(Action));
}
