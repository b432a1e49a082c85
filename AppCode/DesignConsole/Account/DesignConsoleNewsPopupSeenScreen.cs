namespace PDLX.DesignConsole.Account;

/// <summary>Forgets news popups that the player has seen, so that they show again.</summary>
public sealed class DesignConsoleNewsPopupSeenScreen() : SaveGameCheatScreen("News popup seen")
{
    protected override void Build()
    {
        var seen = Data.NewsSeenPopups.SeenPopupIds;
        AddText("Seen news popup IDs (these block the popup until cleared)");
        if (seen.Count == 0)
            AddText("(none)");
        foreach (var id in seen)
            AddAction($"Forget \"{id}\"", () => seen.Remove(id));
        AddAction("Forget all", seen.Clear);
    }
}
