/*
 * Sets the two constants that override which remote race is used, and opens the screens around
 * them. The fields write straight to Constants, so an edit needs no confirming step. Both
 * histories come from one manager as JSON strings and share CreateHistoryScreen.
 */
using Engine.Injection;
using Engine.Json;
using Lattix.DesignConsole;
using PDLX.AsyncMultiplayer;
using PDLX.SaveData;

namespace PDLX.DesignConsole.Multiplayer;

/// <summary>Picks the stored race that is raced against next, and leads to the candidates and the histories.</summary>
internal sealed class RemoteBackingScreen : SaveGameCheatScreen
{
    [InjectedProperty]
    private MultiplayerDataManager Histories { get; set; } = null!;

    [InjectedProperty]
    private AsyncReplayHandler Replays { get; set; } = null!;

    protected override void Build()
    {
        AddTextField(
            "override replay id",
            () => Constants.OverrideRemoteAsyncReplayId ?? "",
            id => Constants.OverrideRemoteAsyncReplayId = id
        );
        AddIntTextField(
            "override replay version",
            () => Constants.OverrideRemoteAsyncReplayVersion,
            version => Constants.OverrideRemoteAsyncReplayVersion = version
        );
        AddSpace();
        AddScreenButton("next game meta datas", static () => new CandidateGamesScreen());
        AddScreenButton("upload history", () => CreateHistoryScreen(Histories.GetAsyncGameUploadHistoryDebugString()));
        AddScreenButton("opponent history", () => CreateHistoryScreen(Histories.GetAsyncGameOpponentHistoryDebugString()));
        // The empty ID and the latest version are only starting values, which the new screen's own
        // fields then edit.
        AddScreenButton("get game", () => new GetGameScreen("", Replays.LatestVersion));
    }

    private DesignConsoleScreen CreateHistoryScreen(string json)
    {
        // Parsing and writing again changes only the layout. The text is made once, so after
        // "clean" this screen still holds the old history until a new one is created.
        var readable = JsonText.Write(JsonText.Parse(json), indent: "  ");
        var screen = new DesignConsoleScreen();
        screen.AddButton("clean", Histories.CleanHistory);
        screen.AddCopyButton(() => readable);
        screen.AddSpace();
        screen.AddText(readable);
        return screen;
    }
}
