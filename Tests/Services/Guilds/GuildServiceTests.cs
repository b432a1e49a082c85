using System.Text.Json.Nodes;
using PDLX.Server.Guilds;

namespace Tests.Services.Guilds;

public sealed class GuildServiceTests : IDisposable
{
    private const string Leaderboard = $"leaderboard/{ChallengeScores.LeaderboardID}";

    private readonly TestServer server = new(new GuildService(), new LeaderboardService(), new ChatService());

    public void Dispose() => server.Dispose();

    [Fact]
    public async Task Forty_members_at_once_give_exact_totals_and_one_order_of_messages()
    {
        string[] members = [.. Enumerable.Range(0, 40).Select(static number => $"member{number}")];
        var guild = await FoundAsync(members);
        var sockets = await Task.WhenAll(members.Select(ConnectAsync));

        var orders = await Task.WhenAll(members.Zip(sockets, TakePartAsync));

        Assert.Equal(members.Order(), orders[0].Order());
        Assert.All(orders, order => Assert.Equal(orders[0], order));
        var answer = await server.SendAsync(HttpMethod.Get, "guild", $"guild?guildID={guild}", members[0]);
        Assert.Equal(80, (int)answer.Body["guild"]!["stats"]!["currentChallengePoints"]!);

        async Task<List<string>> TakePartAsync(string member, TestServer.Socket socket)
        {
            using var connection = socket;
            await WriteAsync(socket, guild, member);
            await Task.WhenAll(ScoreAsync(member, "first"), ScoreAsync(member, "first"), ScoreAsync(member, "second"));
            var senders = new List<string>();
            while (senders.Count < members.Length)
            {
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
        await WriteAsync(socket, guild, "owner");

        for (var refusals = 0; refusals < 2; )
        {
            var envelope = (await socket.ReceiveAsync())!;
            Assert.Null(envelope["content"]?["message"]?["chatMessages"]);
            refusals += HasAction(envelope, "error") ? 1 : 0;
        }

        Assert.Null((await server.SendAsync(HttpMethod.Get, "guild", $"guild?guildID={guild}", "mate")).Body["guild"]);
        Assert.Equal(140, (await ScoreAsync("mate", "late")).ErrorCode);
    }

    private static bool HasAction(JsonNode? envelope, string action) => (string?)envelope!["action"] == action;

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

    private Task<TestServer.Answer> ScoreAsync(string player, string submissionID) =>
        server.SendAsync(HttpMethod.Post, "leaderboard", $"{Leaderboard}/score", player, new { score = "1", submissionID });

    private Task<string> FoundAsync(params string[] members) =>
        server.Server.RunAsync(context =>
        {
            Array.ForEach(members, member => context.AddProfile(member, member));
            var guild = context.FoundGuild(members[0], new GuildSettings("Night Owls"), experience: 60_000);
            Array.ForEach(members[1..], member => context.Admit(guild, member));
            return guild;
        });

    private async Task<TestServer.Socket> ConnectAsync(string player)
    {
        var socket = await server.ConnectAsync();
        await socket.SendAsync("authenticate", new { token = await server.IssueTokenAsync(player) });
        Assert.True(HasAction(await socket.ReceiveAsync(), "authenticationSuccessful"));
        return socket;
    }
}
