namespace PDLX.Menu.ContentElements;

/// <summary>The kinds of elements on the pages of news and tips. Remote configuration may name them or give the numbers.</summary>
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

internal static class NewsContentEntryTypeExtensions
{
    public static bool IsButton(this NewsContentEntryType type) =>
        type is NewsContentEntryType.Button or NewsContentEntryType.CancelButton or NewsContentEntryType.ActionButton;

    public static bool IsContainer(this NewsContentEntryType type) =>
        type
            is NewsContentEntryType.Layout
                or NewsContentEntryType.HorizontalLayout
                or NewsContentEntryType.ScrollView
                or NewsContentEntryType.Box;
}
