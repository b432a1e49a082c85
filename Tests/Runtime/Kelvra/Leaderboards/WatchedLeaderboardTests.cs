/*
 * Checks how a watched guild leaderboard caches, shares, orders and searches its rows. Each test
 * gets its board through OfflineGuilds.Watch, replaces the API callback or the constants, and
 * moves the test clock to age the cache. Read fetches through a board requested afresh, so
 * successive reads share a cache only because the manager returns the same board. Counting
 * requests and comparing object identity show whether a result came from the cache or from a new
 * load.
 */
using Lattix.Kelvra.Guilds.Testing;
using Lattix.Kelvra.Leaderboards;
using Lattix.Saving;
using Lattix.Util.Notifications;
using Tests.Runtime.Kelvra.Guilds;

namespace Tests.Runtime.Kelvra.Leaderboards;

public sealed class WatchedLeaderboardTests : IDisposable
{
    private readonly OfflineGuilds guilds = new();

    public void Dispose() => guilds.Dispose();

    /// <summary>
    /// With an override of 0 the ordinary interval applies, which ends between 299 and 301 seconds.
    /// An override of 30 replaces it, so 31 seconds are enough for a second request.
    /// </summary>
    [Theory]
    [InlineData(0, 299, 1)]
    [InlineData(0, 301, 2)]
    [InlineData(30, 31, 2)]
    public void A_read_comes_from_the_cache_until_the_interval_has_passed(int overrideSeconds, int waitSeconds, int requests)
    {
        guilds.Constants.Constants.LeaderboardRefreshIntervalOverride = TimeSpan.FromSeconds(overrideSeconds);

        Read();
        guilds.Test.Skip(TimeSpan.FromSeconds(waitSeconds));
        Read();

        Assert.Equal(requests, guilds.Reads);
    }

    [Fact]
    public void Reads_share_a_load_and_an_invalidation_starts_another()
    {
        // Each request gets a source of its own that stays open, so the loads are still running
        // when the board is invalidated and read again.
        var loads = new List<TaskCompletionSource<LeaderboardResult>>();
        guilds.Leaderboards.GetLeaderboardAsyncAction = (_, _) =>
        {
            loads.Add(new());
            return loads[^1].Task;
        };
        var board = guilds.Watch();

        // The first two reads join one load. The invalidation detaches the board from it, so the
        // third read starts the second load although the first has not finished.
        var (first, second) = (board.FetchLeaderboardAsync(), board.FetchLeaderboardAsync());
        board.Invalidate();
        var third = board.FetchLeaderboardAsync();
        // Each load receives its own result object, which lets the identity checks below tell
        // which load answered which read.
        loads.ForEach(static load => load.SetResult(new()));

        Assert.Equal(2, loads.Count);
        Assert.Same(guilds.Test.Await(first), guilds.Test.Await(second));
        Assert.NotSame(guilds.Test.Await(first), guilds.Test.Await(third));
    }

    [Fact]
    public void After_a_failed_load_the_old_rows_serve_and_without_any_the_next_read_tries_again()
    {
        var old = Read();
        guilds.Leaderboards.GetLeaderboardAsyncAction = static (_, _) => throw new WendrelLeaderboardAPIException("Down", code: 4);
        // Six minutes outlast the refresh interval, so the next read has to load and meets the
        // failure. That read throws, and the one after it gets the old rows.
        guilds.Test.Skip(TimeSpan.FromMinutes(6));

        Assert.Throws<WendrelLeaderboardAPIException>(Read);
        Assert.Same(old, Read());

        // Invalidating drops the old rows as well. With nothing to fall back on, both reads
        // attempt a load and both throw.
        guilds.Watch().Invalidate();
        Assert.Throws<WendrelLeaderboardAPIException>(Read);
        Assert.Throws<WendrelLeaderboardAPIException>(Read);
    }

    [Theory]
    [InlineData(Window.Top, 2, new[] { 1, 2 })]
    [InlineData(Window.Guild, 0, new[] { 1, 2, 3 })]
    public void Rows_are_ordered_by_rank_and_only_large_windows_are_cut(Window window, int requestedRows, int[] ranks)
    {
        // The size limit of 2 applies to the Top window: it is sent as MaxScores and leaves ranks
        // 1 and 2. The Guild window sends 0 and keeps its three rows.
        guilds.Service.LeaderboardManager.Initialize(maxLargeWindowLeaderboardSize: 2, TimeSpan.FromMinutes(5));
        guilds.Leaderboards.GetLeaderboardAsyncAction = (_, request) =>
        {
            Assert.Equal(requestedRows, request.MaxScores);
            return Task.FromResult(TestGuildData.CreateLeaderboardResult());
        };

        Assert.Equal(ranks, guilds.Test.Await(guilds.Watch(window).FetchLeaderboardAsync()).scores.Select(static row => row.rank));
    }

    [Theory]
    [InlineData(TestGuildData.MemberID, 0, 2, 20)]
    [InlineData("outside the window", 0, 77, 5)]
    [InlineData("unknown", 0, -1, -1)]
    [InlineData("unknown", 3, 3, -1)]
    [InlineData(" ", 3, -1, -1)]
    public void A_player_is_found_in_the_rows_or_in_the_own_row(string player, int rankOverride, int rank, long score)
    {
        guilds.Constants.Constants.LeaderboardRankOverride = rankOverride;
        // Changes the cached result in place, so the fetches below see this own row without
        // another request.
        Read().playerScore = new()
        {
            authUserID = "outside the window",
            rank = 77,
            score = 5,
        };

        // An override of 3 gives even an unknown player rank 3 but no score, which stays -1. A
        // blank name is turned down before the override counts, so its rank is -1 too.
        Assert.Equal(rank, guilds.Test.Await(guilds.Watch().FetchPlayerRankAsync(player)));
        Assert.Equal(score, guilds.Test.Await(guilds.Watch().FetchPlayerScoreAsync(player)));
    }

    [Fact]
    public void Each_version_has_one_object_until_another_save_game_kills_it()
    {
        var board = guilds.Watch();
        Assert.Same(board, guilds.Watch());
        Assert.NotSame(board, guilds.Watch(version: 4));

        // The reload notification makes boards handed out earlier unusable: a caller that kept one
        // gets an exception, not stale rows.
        NotificationCenter.DefaultCenter.PostNotification(AbstractSaveManager.DataDidReloadNotification, notificationSender: null);

        Assert.Throws<InvalidOperationException>(() => guilds.Test.Await(board.FetchLeaderboardAsync()));
        guilds.Service.SetTestGuild();
        Assert.NotSame(board, guilds.Watch());
    }

    private LeaderboardResult Read() => guilds.Test.Await(guilds.Watch().FetchLeaderboardAsync());
}
