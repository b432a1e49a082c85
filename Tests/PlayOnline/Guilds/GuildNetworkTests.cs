/*
 * Runs the guild clients of one device against real services, while a second member acts straight
 * on the server. The constructor prepares the device, and its order matters: the provider is
 * registered, the services are initialized, the player signs in and connects, and the guild loader
 * finishes before a test begins. Most tests then call Join, which lets the mate found a guild and
 * the player enter it. Changes made on the server come back asynchronously, so the tests wait with
 * Until for the client's state rather than read it at once.
 */
using Engine.Platform;
using Lattix.DesignConsole;
using Lattix.DesignConsole.Screens.Guilds;
using Lattix.Kelvra.Guilds;
using Lattix.Kelvra.Guilds.Api;
using Lattix.Kelvra.Guilds.Challenges;
using Lattix.Kelvra.Guilds.Chat;
using Lattix.Kelvra.Leaderboards;
using PDLX.Server.Guilds;
using Tests.Play.DesignConsole;
using Tests.Runtime.Util.Net;

namespace Tests.Play.Guilds;

/// <summary>The real clients of one device against the real services, on which a second member acts.</summary>
public sealed class GuildNetworkTests : IDisposable, ILeaderboardIDProvider
{
    /// <summary>
    /// Serves as the ID of the second member on the server and as the key in the guild's Members.
    /// </summary>
    private const string Mate = "mate";

    private readonly OnlineDevice device = new();
    private readonly IGuildService guilds;

    public GuildNetworkTests()
    {
        // Registered before the guild service is resolved, so that services built along with it
        // can find this provider.
        device.App.AddInstance<ILeaderboardIDProvider>(this);
        guilds = device.Get<IGuildService>();
        device.Get<VornickChatHandler>().Initialize();
        guilds.Initialize();
        device.SignIn();
        device.Connect();
        Until(() => guilds.GuildLoader.Loaded);
    }

    public string GuildChallengeLeaderboardID => ChallengeScores.LeaderboardID;

    private Guild? Current => guilds.GuildInstanceManager.CurrentGuild;

    /// <summary>
    /// Lines without a sender are left out, so tests can compare the exact list of what members
    /// wrote. MessageHistory must exist, which means that a guild has to be joined first.
    /// </summary>
    private List<string?> Lines =>
        [
            .. guilds
                .GuildChatService.MessageHistory!.Where(static line => line.SenderID is not null)
                .Select(static line => line.LoadedContent.Text),
        ];

    public void Dispose() => device.Dispose();

    [Fact]
    public void A_member_sees_another_write_and_score_and_may_not_kick()
    {
        var guild = Join(isOpen: true);

        device.Services.Run(static server => server.Say(Mate, "hello"));
        device.Services.Run(static server => server.AddPoints(Mate, 3));
        Until(() => Lines is ["hello"] && guild.CurrentChallengePoints == 3);
        // This object is kept and watched: the reaction has to arrive in the existing message, not
        // in a fresh copy of the history.
        var hello = guilds.GuildChatService.MessageHistory![^1];
        device.Test.Await(guilds.GuildChatService.SendChatReactionUpdateAsync(hello.MessageID, "flame", addReaction: true));
        Until(() => hello.Reactions is [{ ReactionID: "flame", ReactorAuthIDs.Count: 1 }]);

        // The mate founded the guild and the player is a plain member, so the refusal must come
        // back as an exception with the server's reason code.
        var refusal = Assert.Throws<CohortisGuildAPIException>(() => device.Test.Await(guild.Members[Mate].KickAsync()));
        Assert.Equal(CohortisReasonCodes.NoPermission, refusal.Code);
    }

    [Fact]
    public void A_founder_promotes_demotes_and_kicks()
    {
        // The container's factory builds the guild on the device; it exists on the server after
        // CreateAsync.
        var guild = device.Get<Func<GuildData, bool, Guild>>()(
            new GuildData
            {
                name = "Night Owls",
                metadata = new() { ["tags"] = new[] { "Kind" } },
            },
            false
        );
        device.Test.Await(guild.CreateAsync());
        // The mate is admitted on the server, so the client has to learn of the second member
        // through its own updates.
        device.Services.Run(server =>
        {
            server.AddProfile(Mate, "Mate");
            server.Admit(guild.Data.guildID, Mate);
        });
        Until(() => guild.Members.Count == 2);

        foreach (var rank in new[] { GuildMemberRank.Admin, GuildMemberRank.MVP })
        {
            device.Test.Await(guild.Members[Mate].ChangeRankAsync(rank));
            // Each rank must arrive before the next is requested, or the second change could hide
            // that the first was never seen.
            Until(() => guild.Members[Mate].MemberRank == rank);
        }

        device.Test.Await(guild.Members[Mate].KickAsync());
        Until(() => guild.Members.Count == 1);
        // Looked up by key at the server instead of read from the local guild. The tags went out
        // as a string array and come back as a list of objects, hence the type in the comparison.
        var found = device.Test.Await(guilds.GuildLoader.GetGuildWithKeyAsync(guild.Data.guildKey)).guild!;
        Assert.Equal(1, found.memberCount);
        Assert.Equal(new List<object?> { "Kind" }, found.metadata["tags"]);
    }

    [Fact]
    public void A_change_is_fetched_again_when_the_first_refresh_gets_no_answer()
    {
        var guild = Join(isOpen: true);
        device.Test.Advance(1);
        // Announced before the outage, since the failing refresh logs an error that would
        // otherwise count against the test.
        device.Test.ExpectError("Unexpected error while calling endpoint guild");

        device.Services.Connection.IsOnline = false;
        // Run reaches the server without the device's connection, so the change happens although
        // the client is cut off.
        device.Services.Run(server =>
        {
            server.AddProfile("late", "Late");
            server.Admit(guild.Data.guildID, "late");
        });
        device.Test.Advance(1);
        // Still the mate and the player. The third member must show up later without another
        // change on the server, so the client has to repeat the refresh by itself.
        Assert.Equal(2, guild.Members.Count);

        device.Services.Connection.IsOnline = true;
        Until(() => guild.Members.Count == 3);
    }

    [Fact]
    public void A_point_counts_once_despite_an_outage_a_repetition_and_midnight()
    {
        var guild = Join(isOpen: true);
        var challenge = guild.GuildChallenge!;
        device.Test.Advance(1);

        device.Services.Connection.IsOnline = false;
        // "win" identifies the point through all four calls. The offline call throws and counts
        // nothing, the next one adds 1, and the repetition adds 0.
        Assert.Throws<WendrelLeaderboardAPIException>(() => device.Test.Await(challenge.AddPointsAsync(1, "win")));
        device.Services.Connection.IsOnline = true;
        Assert.Equal(1, device.Test.Await(challenge.AddPointsAsync(1, "win")));
        Assert.Equal(0, device.Test.Await(challenge.AddPointsAsync(1, "win")));

        // A day later the next challenge runs. The same ID must still add 0, and the point moves
        // to the last challenge, giving (1, 0).
        device.Test.Skip(TimeSpan.FromDays(1));
        Assert.Equal(0, device.Test.Await(challenge.AddPointsAsync(1, "win")));
        Until(() => (guild.LastChallengePoints, guild.CurrentChallengePoints) == (1, 0));
    }

    /// <summary>
    /// The frames set how long after the drop the message is sent: with 0 at once, with 3 a few
    /// frames later.
    /// </summary>
    [Theory]
    [InlineData("the server closes it", 0)]
    [InlineData("the server closes it", 3)]
    [InlineData("the network fails", 3)]
    public void A_dropped_socket_reconnects_and_neither_loses_nor_repeats_a_message(string cause, int framesUntilSend)
    {
        Join(isOpen: true);
        device.Test.Await(guilds.GuildChatService.SendMessageAsync("before"));
        Until(() => Lines.Count == 1);

        var player = guilds.LoggedInUser!.AuthUserId;
        if (cause == "the network fails")
            device.Test.Device.Reachability = Reachability.NotReachable;
        else
            device.Services.Run(server => server.Disconnect(player));
        // Lets background work settle before the frames are counted, so the moment of sending does
        // not depend on thread timing.
        Workers.WaitUntilIdle();
        device.Test.AdvanceFrames(framesUntilSend);
        // Returns although the socket is down. The message waits in the client while the server
        // records "missed", which is why "queued" comes last in the expected list.
        device.Test.Await(guilds.GuildChatService.SendMessageAsync("queued"));
        device.Services.Run(static server => server.Say(Mate, "missed"));
        device.Test.Device.Reachability = Reachability.ViaLocalNetwork;

        Until(() => Lines.Count >= 3);
        // Waiting for at least three lines would not reveal a repetition; one more second gives a
        // duplicate time to arrive before the exact comparison.
        device.Test.Advance(1);
        Assert.Equal(["before", "missed", "queued"], Lines);
    }

    [Fact]
    public void A_request_to_a_closed_guild_is_approved_without_a_restart()
    {
        var guild = Join(isOpen: false);
        Assert.Same(guild, guilds.GuildInstanceManager.PendingGuild);

        // No step here approves the request. Time passes, and the client has to notice by itself
        // that it has become the second member.
        device.Test.Skip(TimeSpan.FromMinutes(1));
        Until(() => Current?.Members.Count == 2);

        Assert.Null(guilds.GuildInstanceManager.PendingGuild);
    }

    [Fact]
    public void The_console_changes_the_reactions_of_a_message_after_its_delay()
    {
        Join(isOpen: true);
        device.Services.Run(static server => server.Say(Mate, "hello"));
        Until(() => Lines is ["hello"]);
        var hello = guilds.GuildChatService.MessageHistory![^1];
        var console = OpenConsole().Push(new ChatMessageScreen(hello.MessageID));
        Assert.Equal("hello", console.Read("Content text"));

        // The first two presses must leave nothing behind, so that the one remaining reaction has
        // the local user as its sole reactor.
        console.Press("Remove a bunch of random emoji", "Remove the latest reactor from random emoji", "Add emoji from local user");
        Assert.Equal([guilds.LoggedInUser!.AuthUserId], Assert.Single(hello.Reactions).ReactorAuthIDs);

        // With the delay of one second neither addition has run yet, so the count is still one.
        // After 1.5 seconds both have, and the reactions are exactly the default ones, compared in
        // sorted order because their sequence does not matter.
        console.Slide("Delay seconds before each emoji operation", 1f).Press("Add a bunch of random emoji", "Add emoji from remote user");
        Assert.Single(hello.Reactions);
        device.Test.Advance(1.5);
        Assert.Equal(DefaultChatReactions.IDs.Order(), hello.Reactions.Select(static reaction => reaction.ReactionID).Order());
    }

    [Fact]
    public void The_console_forces_maintenance()
    {
        // The button carries the name of the enum member, so nameof keeps the label right if it is
        // renamed.
        OpenConsole().Push(new KelvraGuildsScreen()).Press(nameof(SessionMaintenanceState.InMaintenance));

        Until(() => guilds.ServiceState == GuildStatus.Maintenance);
    }

    private ConsoleDriver OpenConsole()
    {
        // The console is switched on explicitly, also for a device that is not registered for
        // tests, before the driver opens it.
        device.Get<DesignConsoleToggler>().SetDesignConsoleEnabled(true, evenIfNotTestDevice: true);
        return new ConsoleDriver(device.Test).Open();
    }

    private Guild Join(bool isOpen)
    {
        var id = device.Services.Run(server =>
        {
            server.AddProfile(Mate, "Mate");
            // The mate founds the guild, so it already has one member. After JoinAsync the player
            // is the second one if it is open, and just has a pending request if it is not.
            return server.FoundGuild(Mate, new GuildSettings("Night Owls", isOpen));
        });
        var guild = device.Test.Await(guilds.GuildLoader.LoadGuildAsync(id))!;
        device.Test.Await(guild.JoinAsync());
        return guild;
    }

    /// <summary>
    /// The limit is time in the test's world, which is advanced until the condition holds.
    /// </summary>
    private void Until(Func<bool> isMet) => device.Test.AdvanceUntil(isMet, "the expected state of the guild", timeoutSeconds: 20);
}
