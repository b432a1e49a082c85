/*
 * Gathers the switches for racing against recorded opponents, links to the screens of each
 * backing, and the numbers behind the latest match. Edits go straight into the constants, the
 * multiplayer configuration and the save data. The win rates are only read from the opponent
 * service, through callbacks, so they can follow a new match without a rebuild.
 */
using Engine.Injection;
using PDLX.AsyncMultiplayer;
using PDLX.Gameplay.Race;

namespace PDLX.DesignConsole.Multiplayer;

/// <summary>Chooses where recorded opponents come from, and shows how the current one was matched.</summary>
public sealed class DesignConsoleAsyncMultiplayerScreen : SaveGameCheatScreen
{
    /// <summary>Timers refuse delays of many days.</summary>
    private const float MaxWaitSeconds = 86_400f;

    [InjectedProperty]
    private RaceSetupOpponentService Opponents { get; set; } = null!;

    protected override void Build()
    {
        // Both callbacks go through the Constants property on each call, so they still reach the
        // right object after a constants slot is loaded.
        AddToggle(
            "Try To Race Against Async Replays",
            () => Constants.TryToRaceAgainstAsyncReplays,
            isOn => Constants.TryToRaceAgainstAsyncReplays = isOn
        );
        AddEnumSelectionGrid("Async MP Backing", Constants.AsyncMpBacking, backing => Constants.AsyncMpBacking = backing);
        AddScreenButton("Local Backing", static () => new LocalBackingScreen());
        AddScreenButton("Remote Backing", static () => new RemoteBackingScreen());
        AddScreenButton("Race Opponent Debug", static () => new RaceOpponentScreen());
        AddSpace();
        // Without a multiplayer configuration there is nothing to edit, so the search fields are
        // left out.
        if (Configuration.AsyncMultiplayerConfig is { } search)
            AddSearchSettings(search);

        var results = Data.RaceResults;
        AddSection("Loss Streak Matchmaking");
        AddIntTextField("Current Loss Streak", () => results.CurrentLossStreak, losses => results.CurrentLossStreak = losses);
        AddText("Base Target Win Rate", () => FormatRate(Opponents.LastBaseWinRate));
        AddText("Streak Adjustment", () => FormatRate(Opponents.LastWinRateModifier));
        AddText("Final Target Win Rate", () => FormatRate(Opponents.LastFinalTargetWinRate));
    }

    /// <summary>
    /// A rate that has not been computed is null and shows as "n/a". Others get at most three
    /// decimals and no trailing zeros: 0.5 stays "0.5" and 0.4567 becomes "0.457".
    /// </summary>
    private static string FormatRate(float? rate) => rate is null ? "n/a" : $"{rate:0.###}";

    /// <summary>
    /// Both durations are capped at 86,400 seconds, which is one day. The lower bound is the
    /// smallest float, so negative values are accepted.
    /// </summary>
    private void AddSearchSettings(AsyncMultiplayerConfig search)
    {
        AddFloatTextField(
            "Search Message Delay Seconds",
            float.MinValue,
            MaxWaitSeconds,
            () => search.SearchMessageDelaySeconds,
            seconds => search.SearchMessageDelaySeconds = seconds
        );
        AddFloatTextField(
            "Search Timeout Seconds",
            float.MinValue,
            MaxWaitSeconds,
            () => search.SearchTimeoutSeconds,
            seconds => search.SearchTimeoutSeconds = seconds
        );
        AddTextField("Searching For Opponent Text", () => search.SearchingForOpponentText, text => search.SearchingForOpponentText = text);
        AddTextField("Failed To Find Opponent Text", () => search.FailedToFindOpponentText, text => search.FailedToFindOpponentText = text);
    }
}
