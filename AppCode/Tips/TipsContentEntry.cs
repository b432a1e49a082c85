using Lattix.Util.Collections;
using Lattix.Util.Json;

namespace PDLX.Tips;

/// <summary>A piece of a help dialog: a whole page, or something on it.</summary>
public sealed class TipsContentEntry
{
    private const string TextKey = "Text";

    /// <summary>Names the tip on its outermost piece; empty within.</summary>
    public string ID { get; set; } = "";

    public TipsContentEntryType Type { get; set; }

    /// <summary>What the element shows and how.</summary>
    public JSONField Configuration { get; set; } = new("{}");

    public List<TipsContentEntry> Children { get; set; } = [];

    /// <summary>The first text in the piece; null when it has none.</summary>
    public string? FindText() =>
        Type == TipsContentEntryType.Text
            ? Configuration.Object.Get<string>(TextKey)
            : Children.Select(static child => child.FindText()).FirstOrDefault(static text => text is not null);
}

/// <summary>The kinds of elements. Settings store the numbers.</summary>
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
