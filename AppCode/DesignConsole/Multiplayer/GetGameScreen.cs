/*
 * Fetches one stored race from the service and shows it as text. The button starts FetchAsync
 * without waiting for it, and progress, result and failure reach the screen only through gameText,
 * which the text and the copy button read through delegates.
 */
using Engine.Injection;
using PDLX.AsyncMultiplayer;

namespace PDLX.DesignConsole.Multiplayer;

/// <summary>Fetches a stored race by its ID, and shows it as readable JSON.</summary>
internal sealed class GetGameScreen(string gameId, int replayVersion) : CheatScreen
{
    private string gameText = "NA";

    [InjectedProperty]
    private AsyncMultiplayerAPIService Service { get; set; } = null!;

    [InjectedProperty]
    private AsyncReplayHandler Replays { get; set; } = null!;

    protected override void Build()
    {
        AddTextField("game id", () => gameId, id => gameId = id);
        AddIntTextField("replay version", () => replayVersion, version => replayVersion = version);
        AddButton("fetch", () => AsyncUtil.FireAndForget(FetchAsync()));
        AddSpace();
        AddCopyButton(() => gameText);
        AddText(() => gameText);
    }

    private async Task FetchAsync()
    {
        gameText = "fetching...";
        try
        {
            // Task.Run moves the conversion to the thread pool, so a long replay doesn't hold up
            // the caller. A null replay skips it and gives "fetch failure"; an exception from
            // either step gives "task failure".
            gameText = await Service.GetGameAsync(replayVersion, gameId, fromCheat: true) is { } replay
                ? await Task.Run(() => Replays.ConvertToString(replay, prettyPrint: true))
                : "fetch failure";
        }
        catch (Exception failure)
        {
            Log.Ex(failure);
            gameText = "task failure";
        }
    }
}
