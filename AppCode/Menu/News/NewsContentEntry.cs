using Engine.Json;

namespace PDLX.Menu.News;

/// <summary>An element of a page of news, with all that lies in it.</summary>
public sealed class NewsContentEntry
{
    public NewsContentEntryType EntryType { get; set; }

    /// <summary>What the element shows and how.</summary>
    public JsonMap Configuration { get; set; } = [];

    public List<NewsContentEntry> Children { get; set; } = [];

    /// <summary>What a button does: a kind of action, a colon and whatever it needs.</summary>
    public string Action { get; set; } = "";

    public bool DismissDialogOnClick { get; set; }

    public bool IsButtonStyle =>
        EntryType is NewsContentEntryType.Button or NewsContentEntryType.CancelButton or NewsContentEntryType.ActionButton;

    public bool IsContainer =>
        EntryType
            is NewsContentEntryType.Layout
                or NewsContentEntryType.HorizontalLayout
                or NewsContentEntryType.ScrollView
                or NewsContentEntryType.Box;

    /// <summary>Whether there is at least one entry, and none that is null or invalid. Remote configuration can leave anything null.</summary>
    public static bool AreValid(List<NewsContentEntry>? entries) =>
        entries is { Count: > 0 } && entries.TrueForAll(static entry => entry?.IsValid() == true);

    /// <summary>False when there would be nothing to see or a button without effect, here or further inside.</summary>
    public bool IsValid() =>
        IsContainer
            ? AreValid(Children)
            : Enum.IsDefined(EntryType)
                && Configuration is { Count: > 0 }
                && (!IsButtonStyle || DismissDialogOnClick || !string.IsNullOrEmpty(Action));
}

/// <summary>The kinds of elements. Hosted configuration may name them or give the numbers.</summary>
public enum NewsContentEntryType
{
    Layout = 0,
    HorizontalLayout = 1,
    Text = 2,
    Image = 3,
    Video = 4,
    Button = 5,
    CancelButton = 6,
    ActionButton = 7,
    Title = 8,
    ScrollView = 9,
    Box = 10,
}
