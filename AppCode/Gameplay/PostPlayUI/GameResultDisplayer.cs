/*
 * Reports the last race's result to the player in an alert and then has RaceResultsManager apply
 * it. Describe words the result with as many times as are known, and DescribeRewards adds what a
 * win earned. The times arrive in order of finish, and Describe sorts them into player and
 * opponent by the result.
 */
using System.Globalization;
using Lattix.MessageQueue;
using Lattix.Saving;
using Lattix.Util.Text;
using PDLX.Analytics;
using PDLX.RaceEvents;
using static PDLX.RaceEvents.RaceEventPoolSaveData;

namespace PDLX.Gameplay.PostPlayUI;

/// <summary>Tells outside the race how the last one ended, once.</summary>
public sealed class GameResultDisplayer(RewardDataContext rewardDataContext, RaceResultsManager raceResults, MessageQueueManager messages)
{
    /// <summary>
    /// E.T. is the total less the reaction time: a total of 10.5 with a reaction of 0.5 shows
    /// 10.00.
    /// </summary>
    private const string TimesAlone = "\n\nE.T: {0:F2}s\nR.T.: {1:F3}s\nTotal: {2:F3}s";

    /// <summary>
    /// Places 4 and 6 take the colours of the player's and the opponent's totals, the others take
    /// times.
    /// </summary>
    private const string TimesOfBoth =
        "\n\n<align=left><pos=3.75e><u>You</u> <pos=7.2e><u>Opponent</u>"
        + "\n<pos=1e>E.T. <pos=3e>{0:F3}s<pos=8e>{1:F3}s"
        + "\n<pos=1e>R.T. <u><pos=3e>{2:F3}s<pos=8e>{3:F3}s</u>"
        + "\n<pos=0>Total: <color=#{4}><pos=3e>{5:F3}s</color><pos=8e><color=#{6}>{7:F3}s</color></align>";

    private const string Winner = "0A0";
    private const string Loser = "A00";

    /// <summary>Ends when the player has seen it, or at once when there is nothing to tell. Without times only the result is told.</summary>
    /// <param name="duration">Seconds from green to the first car's finish; the others likewise.</param>
    public async Task DisplayResultAsync(
        float duration,
        float secondPlaceDuration,
        float firstPlaceReactionTime,
        float secondPlaceReactionTime
    )
    {
        var result = raceResults.LastRaceResult;
        if (result == RaceResult.None)
            return;

        AnalyticsGameplayEvents.CheckPendingAnalytics(raceResults);
        // A race that was quit or cancelled shows no alert, but its result is still applied below.
        if (result is not (RaceResult.PlayerQuit or RaceResult.Canceled))
        {
            var text = Describe(result, (duration, firstPlaceReactionTime), (secondPlaceDuration, secondPlaceReactionTime));
            // Awaited, so the result is applied only after the alert is done.
            await messages.GameMessages.QueueAlertAsync(text + DescribeRewards(result), "Results");
        }

        raceResults.ApplyLastRaceResult();
    }

    private static string Describe(RaceResult result, (float Total, float Reaction) first, (float Total, float Reaction) second)
    {
        var words = string.Join(' ', result.ToString().CamelCaseSplit());
        // A total of 0 or less stands for a missing time. Without a first time none is shown, and
        // without a second only the first car's.
        if (first.Total <= 0f)
            return $"Result: {words}";
        if (second.Total <= 0f)
            return $"Result: {words}"
                + string.Format(CultureInfo.InvariantCulture, TimesAlone, first.Total - first.Reaction, first.Reaction, first.Total);

        var hasWon = result == RaceResult.PlayerWon;
        // Any result other than PlayerWon puts the player second. A loss with totals of 10.2 and
        // 10.5 shows 10.5 under You and 10.2 under Opponent.
        var (player, opponent) = hasWon ? (first, second) : (second, first);
        return $"<align=center>Result: <color=blue>{(hasWon ? "Player Won" : "Player Lost")}</color>"
            + string.Format(
                CultureInfo.InvariantCulture,
                TimesOfBoth,
                player.Total - player.Reaction,
                opponent.Total - opponent.Reaction,
                player.Reaction,
                opponent.Reaction,
                hasWon ? Winner : Loser,
                player.Total,
                hasWon ? Loser : Winner,
                opponent.Total
            );
    }

    /// <summary>
    /// Empty unless the player won and got something. When both times are shown, the closing tag
    /// ends the centring that Describe opened, so the list is not centred.
    /// </summary>
    private string DescribeRewards(RaceResult result) =>
        result == RaceResult.PlayerWon && raceResults.GetLastRaceResultRewards() is { Count: > 0 } rewards
            ? "\n\nRewards:</align>\n"
                + string.Join('\n', rewards.Select(entry => entry.GetDisplayString(rewardDataContext, includeQuantity: true)))
            : "";
}
