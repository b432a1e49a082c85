/*
 * Guards the answers of the guild service against JSON objects that clients supply freely. One
 * case sends such objects through the endpoints and expects a refusal. The other writes them
 * straight into the database, past those checks, and expects that the endpoints which hand them
 * out still succeed. Requests are sent as the player ann.
 */
using System.Net;
using PDLX.Server.Guilds;

namespace Tests.Services;

/// <summary>What one client sends reaches others inside their answers, so it must never keep these from being written or read.</summary>
public sealed class StoredInputTests : IDisposable
{
    /// <summary>
    /// Sixty objects inside one another with a 1 at the core. System.Text.Json reads 64 levels by
    /// default, so this parses alone but no longer once an answer wraps it in more than four.
    /// </summary>
    private static readonly string Deep = string.Concat(Enumerable.Repeat("""{"a":""", 60)) + 1 + new string('}', 60);

    private readonly TestServer server = new();

    /// <summary>
    /// Besides the depth, these are a repeated name, two nested names that differ only in case, and
    /// half of a surrogate pair.
    /// </summary>
    public static TheoryData<string> UnfitObjects { get; } =
    [Deep, """{"tags":["Kind"],"tags":[]}""", """{"a":{"tags":["Kind"],"Tags":[]}}""", """{"half an emoji":"\ud83d"}"""];

    public void Dispose() => server.Dispose();

    [Theory]
    [MemberData(nameof(UnfitObjects))]
    public async Task An_object_that_could_not_be_passed_on_is_refused(string unfit)
    {
        // The empty object goes first to prove that both requests are well formed, so a later 400
        // can only be due to the unfit part.
        foreach (var part in (string[])["{}", unfit])
        {
            HttpStatusCode[] answers =
            [
                await SendAsync(HttpMethod.Put, "player", $$"""{"summaryPlayerData":{{part}}}"""),
                await SendAsync(HttpMethod.Post, "guild", $$"""{"name":"Night Owls","metadata":{{part}}}"""),
            ];

            Assert.All(answers, answer => Assert.Equal(part == unfit ? HttpStatusCode.BadRequest : HttpStatusCode.OK, answer));
        }
    }

    /// <summary>Earlier versions of the server have stored them.</summary>
    [Fact]
    public async Task Unfit_objects_of_an_older_database_keep_nobody_from_an_answer()
    {
        var old = $$"""{"deep":{{Deep}},"tags":["Kind"],"tags":["Kind"]}""";
        var guild = await server.Server.RunAsync(context =>
        {
            context.AddProfile("odd", "Odd", old);
            context.AddProfile("ann", "Ann", old);
            var guild = context.FoundGuild("odd", new GuildSettings("Night Owls", IsOpen: true));
            // The guild is founded from its settings alone, so its metadata is put in afterwards
            // by SQL.
            context.Db.Execute($"UPDATE guilds SET metadata = {old} WHERE id = {guild}");
            context.Admit(guild, "ann");
            return guild;
        });

        string[] endpoints =
        [
            "login",
            $"guild?guildID={guild}",
            "players?authUserIDs=odd",
            "guilds?startIndex=21",
            "guilds?startIndex=1&tags=Kind",
        ];
        // The endpoint is part of both tuples so that a failure names it.
        foreach (var endpoint in endpoints)
            Assert.Equal((endpoint, HttpStatusCode.OK), (endpoint, await SendAsync(HttpMethod.Get, endpoint)));
    }

    private async Task<HttpStatusCode> SendAsync(HttpMethod method, string endpoint, string? body = null) =>
        (await server.SendAsync(method, "guild", endpoint, "ann", body)).Status;
}
