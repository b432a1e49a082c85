/*
 * Builds a debug view of the first-time and permanent tips, with buttons that mark the whole lot
 * seen or unseen. AddTips handles both lists and hands their entries to TipDetailScreen for the
 * links.
 */
using Engine.Injection;
using PDLX.Tips;

namespace PDLX.DesignConsole.Career.Tips;

/// <summary>Lists the game's tips, and marks all of them seen or unseen.</summary>
public sealed class DesignConsoleTipsScreen() : SaveGameCheatScreen("Tips")
{
    [InjectedProperty]
    private TipsService Tips { get; set; } = null!;

    /// <summary>
    /// Link labels are fixed when they are built, so coming back from a detail screen that renamed
    /// a tip needs a rebuild.
    /// </summary>
    public override void OnAppear() => Rebuild();

    protected override void Build()
    {
        AddAction("Mark All Seen", Tips.MarkAllSeen);
        AddAction("Clear All Seen", Tips.ClearAllSeen);
        AddTips("First Time Tips", Configuration.Tips?.FirstTimeTips, canCycle: false);
        AddTips("Permanent Tips", Configuration.Tips?.PermanentTips, canCycle: true);
    }

    private void AddTips(string heading, List<TipsContentEntry>? entries, bool canCycle)
    {
        AddSection(heading);
        // Catches a null list as well as an empty one. The first element can still be null, hence
        // the null check on its ID below.
        if (entries is not [var first, ..])
        {
            AddText("(no tips configured)");
            return;
        }

        if (canCycle)
        {
            AddButton("Show Tip Dialog", () => Tips.ShowTip(first?.ID ?? "", analyticsSource: ""));
            AddSpace();
        }

        TipDetailScreen.AddLinks(this, entries, canShow: true);
    }
}
