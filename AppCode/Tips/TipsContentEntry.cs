using Lattix.Util.Json;
using PDLX.Menu.ContentElements;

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

    /// <summary>Tips are built from the same elements as news.</summary>
    internal NewsContentEntryType ElementType => (NewsContentEntryType)Type;

    public bool IsButtonStyle() => ElementType.IsButton();

    public bool IsContainer() => ElementType.IsContainer();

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
    Layout = NewsContentEntryType.Layout,
    HorizontalLayout = NewsContentEntryType.HorizontalLayout,
    Text = NewsContentEntryType.Text,
    Image = NewsContentEntryType.Image,
    Video = NewsContentEntryType.Video,
    Button = NewsContentEntryType.Button,
    CancelButton = NewsContentEntryType.CancelButton,
    ActionButton = NewsContentEntryType.ActionButton,
    Title = NewsContentEntryType.Title,
    ScrollView = NewsContentEntryType.ScrollView,
    Box = NewsContentEntryType.Box,
}
