using Lattix.Util.Json;

namespace PDLX.Tips;

/// <summary>A node of a tip's content tree: a whole page, a container or a single element.</summary>
public sealed class TipsContentEntry
{
    /// <summary>The tip's ID on a root; empty on inner nodes.</summary>
    public string ID { get; set; } = "";

    public TipsContentEntryType Type { get; set; }

    /// <summary>Settings for the element's configurable UI component.</summary>
    public JSONField Configuration { get; set; } = new("{}");

    public List<TipsContentEntry> Children { get; set; } = [];

    public bool IsButtonStyle() =>
        Type is TipsContentEntryType.Button or TipsContentEntryType.CancelButton or TipsContentEntryType.ActionButton;

    public bool IsContainer() =>
        Type
            is TipsContentEntryType.Layout
                or TipsContentEntryType.HorizontalLayout
                or TipsContentEntryType.ScrollView
                or TipsContentEntryType.Box;

    /// <summary>A container needs children and any other element needs settings, all the way down.</summary>
    public bool IsValidEntry() =>
        IsContainer()
            ? Children.Count > 0 && Children.TrueForAll(static child => child.IsValidEntry())
            : Enum.IsDefined(Type) && HasNonEmptyConfiguration();

    public bool IsValidForDisplay() => !string.IsNullOrWhiteSpace(ID) && IsValidEntry();

    private bool HasNonEmptyConfiguration() => Configuration.Object.Count > 0;
}

/// <summary>Configuration may name these or give their numbers.</summary>
public enum TipsContentEntryType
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
