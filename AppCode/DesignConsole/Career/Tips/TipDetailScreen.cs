/*
 * Edits one tip entry in place and links to its child entries, which open in further instances of
 * the same screen, so a tree of entries can be walked to any depth. AddLinks is the way in, both
 * for the tip list and for the children. The fields write straight to the entry object passed in,
 * so an edit shows wherever that object is used.
 */
using Engine.Injection;
using Lattix.DesignConsole;
using Lattix.DesignConsole.Controls;
using PDLX.Tips;

namespace PDLX.DesignConsole.Career.Tips;

/// <summary>Edits one entry of a tip in memory, and leads to its children.</summary>
/// <param name="entry">Null for a gap in a list of entries.</param>
/// <param name="canShow">True for a whole tip, which can be shown and marked as seen.</param>
public sealed class TipDetailScreen(TipsContentEntry? entry, bool canShow) : SaveGameCheatScreen(TitleOf(entry))
{
    private const string NoId = "(no ID)";

    [InjectedProperty]
    private TipsService Tips { get; set; } = null!;

    /// <summary>Adds a button for each entry, which opens its screen.</summary>
    public static void AddLinks(DesignConsoleScreen screen, IEnumerable<TipsContentEntry?> entries, bool canShow)
    {
        // The index keeps entries apart when their IDs are blank or repeated. Gaps get a link too,
        // and the detail screen is only created by the callback.
        foreach (var (index, entry) in entries.Index())
            screen.AddScreenButton(
                $"[{index}] {(string.IsNullOrWhiteSpace(entry?.ID) ? NoId : entry.ID)}",
                () => new TipDetailScreen(entry, canShow)
            );
    }

    protected override void Build()
    {
        // A gap has nothing to edit, so its screen stays empty under the title "Tip: (no ID)".
        if (entry is null)
            return;

        if (canShow)
            AddShowControls(entry);
        AddSpace();
        AddTextField("ID", () => entry.ID, Rename);
        AddEnumSelectionGrid<TipsContentEntryType>(
            "Type",
            (TipsContentEntryType?)entry.Type,
            type => entry.Type = type,
            static () => { },
            3
        );
        AddTextArea("Configuration JSON", () => entry.Configuration.JSON, json => entry.Configuration.JSON = json);
        if (entry.Children.Count == 0)
            return;

        AddSection("Children");
        // Children are only parts of a tip, so they get no dialog button and no seen toggle.
        AddLinks(this, entry.Children, canShow: false);

        // The constructor works the title out once, so a new ID has to be copied into it here.
        void Rename(string id)
        {
            entry.ID = id;
            WindowTitle = TitleOf(entry);
        }
    }

    /// <summary>
    /// Static because it is called for the base constructor's argument, before the instance can be
    /// used.
    /// </summary>
    private static string TitleOf(TipsContentEntry? entry) => $"Tip: {entry?.ID ?? NoId}";

    private void AddShowControls(TipsContentEntry tip)
    {
        AddButton("Show Tip Dialog", Show);
        // Seen state is looked up by ID, so a tip whose ID is blank at build time gets no toggle.
        // The callbacks read the ID afresh and so follow a later rename.
        if (!string.IsNullOrWhiteSpace(tip.ID))
            AddToggle("Seen", () => Tips.HasSeenTip(tip.ID), SetSeen);

        void Show(DesignConsoleButtonControl.ButtonClickParameters click)
        {
            Tips.ShowTip(tip.ID, analyticsSource: "");
            click.Displayer.CloseConsole();
        }

        void SetSeen(bool isSeen)
        {
            if (isSeen)
                Tips.MarkTipSeen(tip.ID);
            else
                Tips.ClearTipSeen(tip.ID);
        }
    }
}
