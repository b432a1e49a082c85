/*
 * Exercises the guild, leaderboard and chat services together on one in-process server, since a
 * score also counts for the guild and a guild is also a chat channel. xUnit builds a new instance
 * of the class for each test, so no server or data is shared between tests. A test usually founds
 * a guild with FoundAsync, then acts as a named player through HTTP requests, ScoreAsync, or a
 * socket from ConnectAsync. Where a request would be roundabout, it changes or reads the data
 * directly through RunAsync. Time comes from the server's clock, which tests move forwards and
 * back.
 */
using System.Text.Json.Nodes;
using Lattix.Kelvra.Guilds.Api;
using Lattix.Kelvra.Leaderboards;
using Lattix.Util.Net.Services.Authentication;
using PDLX.Server.Guilds;
using static Lattix.Kelvra.Guilds.Api.CohortisReasonCodes;

namespace Tests.Services.Guilds;

public sealed class GuildServiceTests : IDisposable
{
    private const string Leaderboard = $"leaderboard/{ChallengeScores.LeaderboardID}";

    private readonly TestServer server = new(new GuildService(), new LeaderboardService(), new ChatService());

    /// <summary>
    /// Worked out anew at each read, so it follows the server's clock when a test moves it.
    /// </summary>
    private int Today => ChallengeClock.VersionAt(server.Clock.GetUtcNow().UtcDateTime);

    public void Dispose() => server.Dispose();

    [Fact]
    public async Task Forty_members_at_once_give_exact_totals_and_one_order_of_messages()
    {
        string[] members = [.. Enumerable.Range(0, 40).Select(static number => $"member{number}")];
        var guild = await FoundAsync(members);
        // All sockets are authenticated before anybody writes; a member who connected later could
        // miss real-time messages and would never count to forty.
        var sockets = await Task.WhenAll(members.Select(ConnectAsync));

        var orders = await Task.WhenAll(members.Zip(sockets, TakePartAsync));

        // The first check proves that each member's message arrived exactly once, the second that
        // all members saw the same sequence.
        Assert.Equal(members.Order(), orders[0].Order());
        Assert.All(orders, order => Assert.Equal(orders[0], order));
        var answer = await server.SendAsync(HttpMethod.Get, "guild", $"guild?guildID={guild}", members[0]);
        // 40 members with 2 points each.
        Assert.Equal(80, (int)answer.Body["guild"]!["stats"]!["currentChallengePoints"]!);
        var board = await server.SendAsync(
            HttpMethod.Get,
            "leaderboard",
            $"{Leaderboard}?window=Guild&guildID={guild}&version={Today}",
            members[0]
        );
        Assert.Equal(members.Select(static _ => 2), board.Body["scores"]!.AsArray().Select(static row => (int)row!["score"]!));

        async Task<List<string>> TakePartAsync(string member, TestServer.Socket socket)
        {
            // Takes over the socket opened by the caller, so that it is closed when this member is
            // done.
            using var connection = socket;
            await WriteAsync(socket, guild, member);
            // "first" is sent twice at the same moment but may count only once, so each member
            // ends with 1 + 1 = 2 points, not 3.
            await Task.WhenAll(ScoreAsync(member, "first"), ScoreAsync(member, "first"), ScoreAsync(member, "second"));
            var senders = new List<string>();
            while (senders.Count < members.Length)
            {
                // Envelopes without chat messages, and lists not marked as real-time, are passed
                // over so that only live messages are counted.
                if ((await socket.ReceiveAsync())!["content"]?["message"]?["chatMessages"] is { } list && (bool)list["realTime"]!)
                    senders.Add((string)list["chatMessages"]![0]!["fromUser"]!);
            }

            return senders;
        }
    }

    [Fact]
    public async Task A_kicked_player_can_neither_read_nor_write_nor_score()
    {
        var guild = await FoundAsync("owner", "mate");
        await server.SendAsync(HttpMethod.Put, "guild", $"guild/{guild}/member/mate", "owner", new { kick = "mate" });
        using var socket = await ConnectAsync("mate");

        await WriteAsync(socket, guild, "mate");
        // The socket belongs to mate but the message names the owner as its sender. The server has
        // to go by the signed-in player, or a kicked player could write under another name.
        await WriteAsync(socket, guild, "owner");

        // Both messages must be answered with an error, and no envelope that arrives before the
        // second refusal may carry chat messages.
        for (var refusals = 0; refusals < 2; )
        {
            var envelope = (await socket.ReceiveAsync())!;
            Assert.Null(envelope["content"]?["message"]?["chatMessages"]);
            refusals += HasAction(envelope, "error") ? 1 : 0;
        }

        Assert.Null((await server.SendAsync(HttpMethod.Get, "guild", $"guild?guildID={guild}", "mate")).Body["guild"]);
        Assert.Equal(140, (await ScoreAsync("mate", "late")).ErrorCode);
    }

    [Theory]
    [InlineData("member", "guild/ID/member/other", """{"kick":"other"}""", NoPermission)]
    [InlineData("member", "guild/ID/member/other", """{"modifyRank":{"guildRank":"MVP"}}""", NoPermission)]
    [InlineData("member", "guild/ID/member/admin", """{"modifyRank":{"guildRank":"MVP"}}""", NoPermission)]
    [InlineData("member", "guild/ID", """{"name":"Mine"}""", NoPermission)]
    [InlineData("admin", "guild/ID/member/owner", """{"kick":"owner"}""", NoPermission)]
    [InlineData("admin", "guild/ID/member/other", """{"modifyRank":{"guildRank":"Owner"}}""", NoPermission)]
    [InlineData("admin", "guild/ID/member/other", """{"modifyRank":{"guildRank":"Admin"}}""", 0)]
    [InlineData("admin", "guild/ID/member/stranger", """{"kick":"stranger"}""", TargetPlayerNotInGuild)]
    [InlineData("admin", "guild/ID/applicant/stranger", """{"action":"approved"}""", NotApplicantOfGuild)]
    [InlineData("admin", "guild/ID", """{"name":"A name that goes on and on for far longer than any may"}""", GuildNameTooLong)]
    [InlineData("stranger", "guild/ID/member/other", """{"kick":"other"}""", NotMemberOfGuild)]
    [InlineData("stranger", "player/guild", """{"leave":{"guildID":"ID"}}""", NotMemberOfGuild)]
    [InlineData("stranger", "player/guild", """{"join":{"guildID":"none"}}""", GuildNotFound)]
    [InlineData("stranger", "player/guild", """{"join":{"selectionType":"random"}}""", NoGuildSearchResultsAvailable)]
    [InlineData("member", "player/guild", """{"join":{"guildID":"ID"}}""", PlayerAlreadyInGuild)]
    [InlineData("unknown", "player/guild", """{"join":{"guildID":"ID"}}""", PlayerNotFound)]
    public async Task Changes_are_checked_against_membership_and_rank(string player, string endpoint, string body, int code)
    {
        var guild = await FoundAsync("owner", "member", "other");
        // Sets up the remaining roles: stranger has a profile but no guild, and admin is a member
        // with the Admin rank. The player "unknown" gets no profile at all, which is what
        // PlayerNotFound needs.
        await server.Server.RunAsync(context =>
        {
            context.AddProfile("stranger", "stranger");
            context.AddProfile("admin", "admin");
            context.Admit(guild, "admin", GuildMemberRank.Admin);
            return true;
        });

        // Attributes can hold only constants, so ID stands for the guild's real ID until here. In
        // the body only the quoted "ID" is replaced; a bare replacement would also damage the key
        // guildID.
        var answer = await server.SendAsync(
            HttpMethod.Put,
            "guild",
            endpoint.Replace("ID", guild),
            player,
            JsonNode.Parse(body.Replace("\"ID\"", $"\"{guild}\""))
        );

        // A refused change must come without a guild in the body, and an accepted one, with code
        // 0, must bring it.
        Assert.Equal((code, code == 0), (answer.ErrorCode, answer.Body["guild"] is not null));
    }

    [Theory]
    [InlineData("owner", "window=Top", 0, WendrelReasonCodes.InvalidWindow)]
    [InlineData("stranger", "window=Guild", 0, WendrelReasonCodes.InvalidWindow)]
    [InlineData("owner", "window=Guild", 1, WendrelReasonCodes.InvalidVersion)]
    [InlineData("owner", "window=Guild&maxScores=-2", 0, WendrelReasonCodes.InvalidMaxScoresValue)]
    public async Task Bad_leaderboard_reads_are_refused(string player, string query, int daysAhead, int code)
    {
        var guild = await FoundAsync("owner");

        // With daysAhead at 1, the request asks for the version after the current one, which has
        // to be refused like a malformed query.
        var answer = await server.SendAsync(
            HttpMethod.Get,
            "leaderboard",
            $"{Leaderboard}?{query}&guildID={guild}&version={Today + daysAhead}",
            player
        );

        Assert.Equal(code, answer.ErrorCode);
    }

    [Fact]
    public async Task A_player_scores_no_more_than_the_daily_limit()
    {
        await FoundAsync("owner");

        await ScoreAsync("owner", "first", "15");

        // The second 15 is accepted, but the answer holds the player's total, which stops at
        // MaxTotalScore. The negative score below is refused, so it cannot lower a total.
        Assert.Equal(ChallengeScores.MaxTotalScore, (int)(await ScoreAsync("owner", "second", "15")).Body["score"]!);
        Assert.Equal(WendrelReasonCodes.InvalidScore, (await ScoreAsync("owner", "third", "-5")).ErrorCode);
    }

    [Fact]
    public async Task Scores_are_kept_for_the_day_on_which_they_pay_prizes_also_after_a_clock_was_ahead()
    {
        await FoundAsync("owner");
        await ScoreAsync("owner", "first", "15");

        // Counted from the day of the score, the clock goes to 60, 61, back to 1, then 2, 3 and 4.
        // The 15 points must have survived the trip ahead when day 1 is reached and be gone by day
        // 4; the sums in between are not checked.
        await SumUpAfterAsync(days: 60);
        await SumUpAfterAsync(days: 1);
        Assert.Equal(15, await SumUpAfterAsync(days: -60));
        await SumUpAfterAsync(days: 1);
        await SumUpAfterAsync(days: 1);
        Assert.Equal(0, await SumUpAfterAsync(days: 1));

        Task<int> SumUpAfterAsync(int days)
        {
            server.Clock.AdjustTime(server.Clock.GetUtcNow().AddDays(days));
            return server.Server.RunAsync(static context => context.Db.Find<int>($"SELECT sum(score) FROM challenge_scores"));
        }
    }

    [Fact]
    public async Task Players_who_pass_through_earn_a_team_no_more_than_its_full_crew_could()
    {
        // Founded without FoundAsync, which would give the guild 60,000 experience. The owner
        // stays throughout, so the guild does not end when a passer-by leaves.
        var guild = await server.Server.RunAsync(static context =>
        {
            context.AddProfile("owner", "Owner");
            return context.FoundGuild("owner", new GuildSettings("Night Owls"));
        });
        for (var number = 0; number < 12; number++)
        {
            var player = $"passer-by {number}";
            await server.Server.RunAsync(context =>
            {
                context.AddProfile(player, player);
                context.Admit(guild, player);
                return context.AddPoints(player, ChallengeScores.MaxTotalScore);
            });
            // Each player leaves before the next one joins, so the guild never has more than two
            // members at once. Twelve full scores are earned this way, but the total must stop at
            // ten.
            await server.SendAsync(HttpMethod.Put, "guild", "player/guild", player, new { leave = new { guildID = guild } });
        }

        var stats = (await server.SendAsync(HttpMethod.Get, "guild", $"guild?guildID={guild}", "owner")).Body["guild"]!["stats"]!;
        Assert.Equal(10 * ChallengeScores.MaxTotalScore, (int)stats["currentChallengePoints"]!);
    }

    [Theory]
    [InlineData("""{"newChatMessage":{"channelID":"TEAM","authUserID":"owner","chatMessage":{"messageType":"text","text":"one\ntwo"}}}""")]
    [InlineData("""{"chatMessageReaction":{"channelID":"TEAM","authUserID":"owner","messageID":1,"reactionID":"any text","add":true}}""")]
    public async Task What_the_chat_cannot_show_is_refused(string message)
    {
        var guild = await FoundAsync("owner");
        using var socket = await ConnectAsync("owner");

        // TEAM is replaced by the real guild ID, so the message is refused for its content and not
        // for an unknown channel. In the first case the raw string's \n is a JSON escape, which
        // parsing turns into a real line break.
        await socket.SendAsync("sendMessage", new { moduleId = "chat", message = JsonNode.Parse(message.Replace("TEAM", guild)) });

        JsonNode? envelope;
        do envelope = await socket.ReceiveAsync();
        while (!HasAction(envelope, "error"));
        Assert.Contains("neither a valid text nor a valid reaction", (string?)envelope!["content"]!["error"]);
    }

    [Fact]
    public async Task A_flood_of_lines_is_refused_and_its_sender_is_told()
    {
        var guild = await FoundAsync("owner");
        using var socket = await ConnectAsync("owner");

        for (var lines = 0; lines < 300; lines++)
            await WriteAsync(socket, guild, "owner");

        JsonNode? envelope;
        // Reads past the envelopes of accepted lines until the first refusal arrives.
        do envelope = await socket.ReceiveAsync();
        while (!HasAction(envelope, "error"));
        Assert.Equal(AuthErrorCodes.TooManyRequests, (int)envelope!["content"]!["errorCode"]!);
        // Of 300 lines, exactly 100 are stored. The test never moves the server's clock, so no
        // further allowance can come from time passing.
        Assert.Equal(100, await server.Server.RunAsync(static context => context.Db.Find<int>($"SELECT count(*) FROM chat_messages")));
    }

    [Fact]
    public async Task The_next_member_succeeds_an_owner_and_the_guild_ends_with_its_last_member()
    {
        var guild = await FoundAsync("owner", "mate");
        var change = new { leave = new { guildID = guild } };

        await server.SendAsync(HttpMethod.Put, "guild", "player/guild", "owner", change);
        // The rank is read through mate's own login, which shows that the succession was stored
        // and not just announced to the leaving owner.
        Assert.Equal("Owner", (string?)(await server.SendAsync(HttpMethod.Get, "guild", "login", "mate")).Body["player"]!["guildRank"]);

        Assert.Null((await server.SendAsync(HttpMethod.Put, "guild", "player/guild", "mate", change)).Body["guildSurfaceInfo"]);
    }

    [Fact]
    public async Task A_closed_team_takes_no_more_requests_than_it_could_ever_approve()
    {
        var guild = await FoundAsync("owner");
        string[] applicants = [.. Enumerable.Range(0, 100).Select(static number => $"applicant{number}")];
        await server.Server.RunAsync(context =>
        {
            Array.ForEach(applicants, applicant => context.AddProfile(applicant, applicant));
            // Closes the guild directly in the database, so that a join becomes a request instead
            // of immediate membership.
            return context.Db.Execute($"UPDATE guilds SET is_open = 0");
        });

        var answers = await Task.WhenAll(
            applicants.Select(applicant =>
                server.SendAsync(HttpMethod.Put, "guild", "player/guild", applicant, new { join = new { guildID = guild } })
            )
        );

        var capacity = (int)answers.First(static answer => answer.ErrorCode == 0).Body["guildSurfaceInfo"]!["capacity"]!;
        // The number of waiting requests is bound by the whole capacity, not by the places left
        // beside the owner. As both counts add up to 100, any other error code would fail the
        // test, and so would a race that let in one request too many.
        Assert.Equal((capacity, 100 - capacity), (Count(0), Count(GuildFull)));

        int Count(int code) => answers.Count(answer => answer.ErrorCode == code);
    }

    [Fact]
    public async Task A_request_and_a_new_name_wait_no_longer_for_a_clock_that_was_ahead()
    {
        var guild = await FoundAsync("owner");
        await server.Server.RunAsync(context => context.Db.Execute($"UPDATE guilds SET is_open = 0"));
        var today = server.Clock.GetUtcNow();
        server.Clock.AdjustTime(today.AddDays(400));
        await RenameAsync("Early");
        await RenameAsync("Bird");
        await server.SendAsync(HttpMethod.Put, "guild", "player/guild", "applicant", new { join = new { guildID = guild } });

        server.Clock.AdjustTime(today);
        // The restart comes after the clock is set back, so the services start at the earlier time
        // with a request and a name change dated 400 days ahead.
        server.Restart();
        // Nobody approves the request; it has to go through while the days pass. At the end the
        // clock is 9 days past the starting day, still 391 days short of the date on the request,
        // so waiting for that date would fail the checks below.
        for (var days = 0; days < 9; days++)
        {
            await server.SendAsync(HttpMethod.Get, "guild", "login", "owner");
            server.Clock.Advance(TimeSpan.FromDays(1));
        }

        var answer = await RenameAsync("Worm");
        Assert.Equal(("Worm", guild), ((string?)answer.Body["player"]!["playerName"], (string?)answer.Body["player"]!["guildID"]));

        Task<TestServer.Answer> RenameAsync(string playerName) =>
            server.SendAsync(HttpMethod.Put, "guild", "player", "applicant", new { playerName });
    }

    /// <summary>
    /// An envelope without an action gives false, but a null envelope throws, which ends the
    /// waiting loops instead of letting them spin.
    /// </summary>
    private static bool HasAction(JsonNode? envelope, string action) => (string?)envelope!["action"] == action;

    /// <summary>
    /// The sender named in the message is independent of the player signed in on the socket, which
    /// lets a test write under a false name.
    /// </summary>
    private static Task WriteAsync(TestServer.Socket socket, string channelID, string authUserID)
    {
        var newChatMessage = new
        {
            channelID,
            authUserID,
            chatMessage = new { messageType = "text", text = "hello" },
        };
        return socket.SendAsync("sendMessage", new { moduleId = "chat", message = new { newChatMessage } });
    }

    /// <summary>
    /// The submissionID marks a repeat: the same player sending the same one again adds nothing, so
    /// tests that want points to add up pass different ones.
    /// </summary>
    private Task<TestServer.Answer> ScoreAsync(string player, string submissionID, string score = "1") =>
        server.SendAsync(HttpMethod.Post, "leaderboard", $"{Leaderboard}/score", player, new { score, submissionID });

    /// <summary>
    /// The first name becomes the owner, so at least one is required; the others are admitted with
    /// the default rank. Profiles are added first because founding and admitting refer to them.
    /// </summary>
    private Task<string> FoundAsync(params string[] members) =>
        server.Server.RunAsync(context =>
        {
            Array.ForEach(members, member => context.AddProfile(member, member));
            var guild = context.FoundGuild(members[0], new GuildSettings("Night Owls"), experience: 60_000);
            Array.ForEach(members[1..], member => context.Admit(guild, member));
            return guild;
        });

    /// <summary>
    /// Signing in must be the first exchange, and its confirmation the first envelope received. The
    /// caller owns the returned socket and has to dispose of it.
    /// </summary>
    private async Task<TestServer.Socket> ConnectAsync(string player)
    {
        var socket = await server.ConnectAsync();
        await socket.SendAsync("authenticate", new { token = await server.IssueTokenAsync(player) });
        Assert.True(HasAction(await socket.ReceiveAsync(), "authenticationSuccessful"));
        return socket;
    }
}
