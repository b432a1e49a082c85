/*
 * Checks the message that tells the player the result of a race, and that the stored result is
 * cleared afterwards. A test stores a result, starts DisplayResultAsync and reads the first
 * message of the queue through Shown. The call finishes only when that message has been removed,
 * or at once if there is nothing to tell.
 */
using Lattix.MessageQueue;
using PDLX.Gameplay.PostPlayUI;
using PDLX.RaceEvents;
using static PDLX.RaceEvents.RaceEventPoolSaveData;

namespace Tests.AppCode.Gameplay.PostPlayUI;

public sealed class GameResultDisplayerTests : IDisposable
{
    private readonly TestGame game = new();
    private readonly RaceResultsManager results;
    private readonly MessageQueueManager messages;
    private readonly GameResultDisplayer displayer;

    public GameResultDisplayerTests()
    {
        results = game.Get<RaceResultsManager>();
        messages = game.Get<MessageQueueManager>();
        displayer = game.Get<GameResultDisplayer>();
    }

    /// <summary>
    /// Null while the queue is empty, which is how a test sees that nothing was shown.
    /// </summary>
    private DialogMessage? Shown => (DialogMessage?)messages.GameMessages.GetMessageAt(0)?.Message;

    public void Dispose() => game.Dispose();

    /// <summary>
    /// Elapsed time is total minus reaction: 9.5 - 0.1 = 9.4 and 9.8 - 0.2 = 9.6. The arguments are
    /// ordered by finish, but the player's column comes first, so after a defeat 9.800 stands
    /// before 9.500.
    /// </summary>
    [Theory]
    [InlineData("without times", RaceResult.PlayerDisqualified, 0f, 0f, "Result: Player Disqualified")]
    [InlineData("alone", RaceResult.PlayerWon, 9.5f, 0f, "Result: Player Won\n\nE.T: 9.40s\nR.T.: 0.100s\nTotal: 9.500s")]
    [InlineData("the winner's times come first", RaceResult.PlayerWon, 9.5f, 9.8f, "<pos=3e>9.400s<pos=8e>9.600s")]
    [InlineData(
        "the loser was second",
        RaceResult.PlayerLost,
        9.5f,
        9.8f,
        "<color=#A00><pos=3e>9.800s</color><pos=8e><color=#0A0>9.500s</color>"
    )]
    public void The_result_is_told_until_the_player_has_seen_it(string how, RaceResult result, float first, float second, string expected)
    {
        game.Data.RaceResults.LastRaceResult = result;

        // Not awaited here, since it cannot finish before the message is removed further down.
        var telling = displayer.DisplayResultAsync(first, second, 0.1f, 0.2f);

        Assert.True(Shown!.Message.Contains(expected, StringComparison.Ordinal), $"{how}: {Shown.Message}");
        // The result must survive until the message is gone; only then is it reset to None.
        Assert.Equal(result, results.LastRaceResult);
        messages.GameMessages.Remove(Shown);
        game.Test.Await(telling);
        Assert.Equal(RaceResult.None, results.LastRaceResult);
    }

    /// <summary>
    /// These results produce no message, so the call ends by itself, but it still has to clear the
    /// stored result.
    /// </summary>
    [Theory]
    [InlineData(RaceResult.None)]
    [InlineData(RaceResult.PlayerQuit)]
    [InlineData(RaceResult.Canceled)]
    public void Nobody_wants_to_hear_of_a_race_that_he_left(RaceResult result)
    {
        game.Data.RaceResults.LastRaceResult = result;

        game.Test.Await(displayer.DisplayResultAsync(0f, 0f, 0f, 0f));

        Assert.Equal((null, RaceResult.None), (Shown, results.LastRaceResult));
    }
}
