/*
 * Covers points for a guild challenge: the contribution limit, the change to a new version, failed
 * requests and the offline double. Load gets the challenge of the offline guild, and AnswerPosts
 * sets what the leaderboard replies and records each score sent to it. Replies are canned, so a
 * test can make the server report a total or version that the posted points alone would not give.
 */
using Lattix.Kelvra.Guilds.Api;
using Lattix.Kelvra.Guilds.Challenges;
using Lattix.Kelvra.Guilds.Testing;
using Lattix.Kelvra.Leaderboards;

namespace Tests.Runtime.Kelvra.Guilds;

public sealed class GuildChallengeTests : IDisposable
{
    private readonly OfflineGuilds guilds = new();
    private readonly List<int> posts = [];

    public void Dispose() => guilds.Dispose();

    [Fact]
    public void A_submission_is_cut_to_the_limit_counts_at_once_and_refreshes_the_guild_later()
    {
        var challenge = Load();
        AnswerPosts(total: 50, version: 5);
        var refreshes = guilds.Refreshes;
        // The limit leaves room for 40 points, so of the 70 offered below 40 are counted and
        // returned. The score posted is 50, and the guild takes its points from the reply's total.
        Assert.Equal(40, challenge.GetLoadedPointsNeededToMaxOutContribution());

        var added = guilds.Test.Await(challenge.AddPointsAsync(70, "win"));

        Assert.Equal((50, 40, 50, refreshes), (posts.Single(), added, guilds.Guild.CurrentChallengePoints, guilds.Refreshes));
        // The refresh is put off rather than made with each submission. It has not run right after
        // the post, and 11 seconds later it has run exactly once.
        guilds.Test.Skip(TimeSpan.FromSeconds(11));
        guilds.Test.AdvanceFrames(2);
        Assert.Equal(refreshes + 1, guilds.Refreshes);
    }

    [Fact]
    public void A_point_for_the_next_version_moves_the_schedule_on_even_if_the_refresh_fails()
    {
        var (challenge, guild) = (Load(), guilds.Guild);
        var reset = guild.ChallengeResetTime;
        // The guild is still at version 5, so a reply with version 6 tells it that a new round has
        // begun.
        AnswerPosts(total: 1, version: 6);
        guilds.Api.GetGuildWithIDAsyncAction = static () => OfflineGuilds.Refuse<GuildResponseInfo>(CohortisReasonCodes.MaintenanceMode);

        Assert.Equal(1, guilds.Test.Await(challenge.AddPointsAsync(1, "win")));

        // The refresh is refused, so these values are worked out locally: the old 10 points become
        // the last result, the reply's 1 becomes the current one, and the old reset time starts a
        // round of one day.
        Assert.Equal((6, 1, 10), (guild.ChallengeVersion, guild.CurrentChallengePoints, guild.LastChallengePoints));
        Assert.Equal((reset, reset.AddDays(1)), (guild.CurrentVersionStartTime, guild.ChallengeResetTime));
    }

    [Fact]
    public void Nothing_is_posted_until_the_limit_could_be_read()
    {
        var read = guilds.Leaderboards.GetLeaderboardAsyncAction;
        // Replaced before Load, so the challenge exists but does not know its limit.
        guilds.Leaderboards.GetLeaderboardAsyncAction = static (_, _) =>
            OfflineGuilds.Refuse<LeaderboardResult>(CohortisReasonCodes.MaintenanceMode);
        var challenge = Load();
        AnswerPosts(total: 11, version: 5);

        Assert.Throws<InvalidOperationException>(() => guilds.Test.Await(challenge.AddPointsAsync(1, "win")));
        Assert.Empty(posts);

        guilds.Leaderboards.GetLeaderboardAsyncAction = read;
        // The same challenge object recovers: once the leaderboard can be read, the next
        // submission gets through without another Load.
        Assert.Equal(1, guilds.Test.Await(challenge.AddPointsAsync(1, "win")));
    }

    [Fact]
    public void A_refresh_replaces_the_challenge_only_for_a_new_version()
    {
        var challenge = Load();
        Refresh();
        Assert.Same(challenge, Load());

        // The new version comes only through the guild's record, since Refresh leaves the
        // challenge out of its request. The old version 5 then becomes the previous leaderboard.
        guilds.Remote.stats = new() { leaderboardVersion = 6 };
        Refresh();

        Assert.Equal((6, 5), (Load().CurrentVersionLeaderboard!.GetVersion(), Load().PreviousVersionLeaderboard!.GetVersion()));

        void Refresh() => guilds.Test.Await(guilds.Guild.RefreshAsync(includePendingMembers: false, includeGuildChallenge: false));
    }

    [Fact]
    public void The_offline_guild_hands_out_its_challenge_on_request_and_counts_without_a_limit()
    {
        var guild = new TestGuild(TestGuildData.CreateGuild(), guilds.Service, guilds, loadGuildObjects: true, guilds.Constants);
        Assert.Null(guilds.Test.Await(guild.LoadGuildChallengeAsync(forceNewFetch: false)));

        // Until this flag is set, the double answers a load with null.
        guild.InvokeOnSuccessAfterLoadGuildChallenge = true;
        var challenge = (TestGuildChallenge)guilds.Test.Await(guild.LoadGuildChallengeAsync(forceNewFetch: false));
        // Unlike the real challenge, which cuts 70 to 40, the double counts them in full and shows
        // them as the leaderboard's only score.
        Assert.Equal(70, guilds.Test.Await(challenge.AddPointsAsync(70, "win")));
        Assert.Equal(70, guilds.Test.Await(challenge.CurrentVersionLeaderboard!.FetchLeaderboardAsync()).scores.Single().score);

        challenge.SimulateAddChallengePointFailure = true;
        Assert.Throws<WendrelLeaderboardAPIException>(() => guilds.Test.Await(challenge.AddPointsAsync(1, "lost")));
        // The failed point is not added, so the total stays at 70.
        Assert.Equal(70, challenge.SubmittedPointsForCurrentVersion);
    }

    private GuildChallenge Load() => guilds.Test.Await(guilds.Guild.LoadGuildChallengeAsync(forceNewFetch: false));

    private void AnswerPosts(int total, int version) =>
        guilds.Leaderboards.SubmitLeaderboardScoreAsyncAction = (_, points, _, _) =>
        {
            // Kept so that tests can tell what was sent from what was counted.
            posts.Add((int)points!);
            return Task.FromResult<object>(new PostedScore<int> { score = total, version = version });
        };
}
