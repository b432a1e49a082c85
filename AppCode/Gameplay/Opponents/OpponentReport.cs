/*
 * Builds a plain-text account of a race's opponent from the state of one OpponentSetup. Write
 * emits the sections in a fixed order and hands the found game to DescribeGame, which passes on to
 * DescribeReplay for a recording and to DescribeTarget for bots. They all add to one shared buffer
 * through Line, so the order of calls is the order of the text.
 */
using System.Text;
using PDLX.AsyncMultiplayer;
using static PDLX.AsyncMultiplayer.AsyncMultiplayerAPIService;
using static PDLX.AsyncMultiplayer.IAsyncMultiplayerAPIServiceBacking;

namespace PDLX.Gameplay.Opponents;

/// <summary>Tells developers who the opponent is and why.</summary>
internal sealed class OpponentReport(OpponentSetup setup, AsyncReplayHandler replays)
{
    /// <summary>
    /// Never cleared, so one instance serves one Write; a second call would repeat the first text
    /// before its own.
    /// </summary>
    private readonly StringBuilder text = new();

    public string Write()
    {
        // Game is null until the search has ended, so a full report would stop at an empty result.
        if (setup.IsSearching)
            return "fetching";

        Line(0, "Race Event Opponent Modifier:");
        Line(1, $"Base Win Rate: {setup.Modifier.BaseWinRate}");
        Line(1, $"Race Time Offset: {setup.Modifier.RaceTimeOffset}");
        Line(0, "");
        Line(0, "Loss Streak Matchmaking:");
        Line(1, $"Loss Streak: {OrNone(setup.Search.LossStreak)}");
        Line(1, $"Base Target Win Rate: {OrNone(setup.Search.BaseWinRate)}");
        Line(1, $"Streak Adjustment: {OrNone(setup.Search.WinRateModifier)}");
        Line(1, $"Final Target Win Rate: {OrNone(setup.Search.FinalTargetWinRate)}");
        Line(0, "");
        Line(0, "Opponent Control Type:");
        Line(1, setup.CarController?.GetType().Name ?? "not set");
        Line(1, setup.InputController?.GetType().Name ?? "not set");
        Line(0, "");
        Line(0, "Result:");
        // After a search that timed out there is no game, and the text ends at the heading.
        if (setup.Game is { } game)
            DescribeGame(game);
        return text.ToString();
    }

    private static string OrNone(object? value) => value?.ToString() ?? "n/a";

    private void DescribeGame(GetNextGameResult game)
    {
        Line(1, $"Game ID: {game.GameId}");
        if (game.Replay is { } replay)
            DescribeReplay(replay);
        else
            Line(1, "Replay: null");

        Line(1, game.BotTargets is { Count: > 0 } ? "Bots:" : "Bots: empty");
        // With null BotTargets the comparison against a null count is false, so the loop is
        // skipped.
        for (var i = 0; i < game.BotTargets?.Count; i++)
        {
            Line(2, $"{i}:");
            DescribeTarget(3, game.BotTargets[i]);
        }

        Line(0, "");
        // BotTarget stays null for a recorded opponent too, so the first wording also appears
        // after a replay.
        Line(1, setup.BotTarget is null ? "Bot not yet selected" : "Selected Bot:");
        if (setup.BotTarget is { } selected)
            DescribeTarget(2, selected);
    }

    private void DescribeReplay(IAsyncReplay replay)
    {
        var player = replays.GetPlayerData(replay);
        var (launch, finish) = (replays.GetLaunchKey(replay), replays.GetFinishKey(replay));
        var positions = replays.GetPositionKeys(replay);
        Line(1, "Replay:");
        Line(2, $"Version: {replay.ReplayVersion}");
        Line(2, "Player:");
        Line(3, $"Name: {player.Name}");
        Line(3, $"Avatar: {player.Avatar}");
        Line(3, $"Level: {player.Level}");
        Line(3, $"Rank: {player.Rank}");
        Line(3, $"GuildName: {player.GuildName}");
        Line(3, $"GuildLogo: {player.GuildLogo}");
        Line(2, $"Launch: {launch.Time}, {launch.Rating}");
        Line(2, $"Finish: {finish.Time}, {finish.Rating}");
        // A launch at 2.0 and a finish at 12.5 give a race time of 10.5.
        Line(3, $"Race Time: {finish.Time - launch.Time}");
        Line(2, $"Reaction Time: {replays.GetReactionTime(replay)}");
        Line(2, $"Positions: {positions.Length}");
        // Max can throw on an empty sequence; for a recording without keys DefaultIfEmpty gives it
        // one default value to return.
        Line(3, $"Max Velocity: {positions.Select(static key => key.Velocity).DefaultIfEmpty().Max()}");
    }

    private void DescribeTarget(int indent, GameResultBotTarget target)
    {
        Line(indent, $"Track: {target.Track}");
        Line(indent, $"Performance Group: {target.PerformanceGroup}");
        Line(indent, $"Explicit Vehicle: {target.ExplicitVehicleId}");
        Line(indent, $"Target Time: {target.TargetTime}");
    }

    private void Line(int indent, string line) => text.Append(' ', indent).Append(line).Append('\n');
}
