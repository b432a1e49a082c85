/*
 * Tests when the save game is written and what happens to its records when the game starts again.
 * One test counts the writes around a burst of changes, and the others restart the game and read
 * the launch days or the upload history afterwards.
 */
using Lattix.Saving;
using PDLX.SaveData;

namespace Tests.AppCode.SaveData;

public sealed class SaveTriggerTests : IDisposable
{
    private readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_burst_of_currency_changes_is_saved_once_half_a_second_after_the_first()
    {
        // Lets a save that is still due from the start go by before the count is taken.
        game.Test.Advance(1);
        var before = game.Saves.Saves;

        for (var i = 0; i < 4; i++)
        {
            game.Save.Currency.GetCurrency(CurrencyType.Cash).AwardInGame(1, "test");
            game.Test.Advance(0.1);
        }

        // The first award was 0.4 seconds ago. At 0.55 the save has happened, although the last
        // award is just 0.25 seconds old, so later awards do not push it back.
        Assert.Equal(before, game.Saves.Saves);
        game.Test.Advance(0.15);
        Assert.Equal(before + 1, game.Saves.Saves);
        game.Test.Advance(1);
        Assert.Equal(before + 1, game.Saves.Saves);
    }

    /// <summary>
    /// The first start counts as a day. Closing for one day continues the row, while closing for
    /// two leaves a day out and sets the row back to 1, but the total still grows to 3.
    /// </summary>
    [Theory]
    [InlineData("again on the same day", new[] { 0 }, 1, 1)]
    [InlineData("on three days in a row", new[] { 1, 1 }, 3, 3)]
    [InlineData("after a gap", new[] { 1, 2 }, 1, 3)]
    public void Launch_days_are_counted(string launch, int[] daysClosed, int consecutive, int total)
    {
        foreach (var days in daysClosed)
            game.Restart(TimeSpan.FromDays(days));

        var dates = game.Get<DateDataManager>();
        Assert.True((consecutive, total) == (dates.ConsecutiveLaunchDays, dates.TotalUniqueLaunchDays), launch);
    }

    [Fact]
    public void Replay_histories_are_cut_to_their_newest_entries_at_the_next_start()
    {
        for (var i = 0; i < 20; i++)
        {
            game.Get<MultiplayerDataManager>().AddUploadedGameToHistory(i < 19 ? $"game {i}" : null);
            game.Test.AdvanceFrames(1);
        }

        game.Restart();

        var ids = game.Data.Multiplayer.AsyncGameUploadHistory.Entries.ConvertAll(static entry => entry.Metadata!["gameId"]);
        // Of 20 entries the oldest five go, which leaves games 5 to 18 and the last one, whose
        // null id is stored as "<unset>".
        Assert.Equal((15, "game 5", "<unset>"), (ids.Count, ids[0], ids[^1]));
    }
}
