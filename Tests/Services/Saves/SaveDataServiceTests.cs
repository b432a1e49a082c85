/*
 * Checks how the save service settles which version of a player's save counts. Each case starts a
 * server running only that service and speaks to it over HTTP. Uploads go through UploadAsync,
 * always as the player ada, and StatusOf and VersionOf read the verdict and the version out of the
 * JSON answer. The version from one answer is what the next request must name to be accepted as
 * its successor.
 */
using System.Net;
using Lattix.Saving.DataStorage;
using PDLX.Server.Saves;

namespace Tests.Services.Saves;

public sealed class SaveDataServiceTests : IDisposable
{
    private readonly TestServer server = new(new SaveDataService());

    public void Dispose() => server.Dispose();

    [Fact]
    public async Task Of_parallel_uploads_on_one_version_exactly_one_wins()
    {
        var version = VersionOf(await UploadAsync("first", "c0"));

        // Task.Run moves the uploads onto pool threads so that they overlap. WhenAll keeps the
        // order of its tasks, so the answer at index 0 belongs to "game 1".
        var answers = await Task.WhenAll(Enumerable.Range(1, 20).Select(i => Task.Run(() => UploadAsync($"game {i}", $"c{i}", version))));

        var winner = Assert.Single(answers, answer => StatusOf(answer) == "data_saved");
        // Answers are told apart by their Body, a JsonObject that compares by reference, so Except
        // removes just the winner and merges no two losers.
        Assert.All(
            answers.Except([winner]),
            loser =>
            {
                // A loser learns the version that beat it and, below, its contents, so a client
                // can go on from there without a further request.
                Assert.Equal(("data_mismatched", VersionOf(winner)), (StatusOf(loser), VersionOf(loser)));
                Assert.Equal($"game {Array.IndexOf(answers, winner) + 1}", (string?)loser.Body["data"]!["gameBytes"]);
            }
        );
    }

    /// <summary>
    /// OLD and NEW stand for versions known only at run time. The commit decides where the version
    /// alone cannot: with OLD, "second" is the upload that replaced it and counts as saved, while
    /// "lost" never arrived and is a mismatch.
    /// </summary>
    [Theory]
    [InlineData("data", "new_data_version")]
    [InlineData("data?versionID=OLD", "new_data_version")]
    [InlineData("data?versionID=NEW", "same_data")]
    [InlineData("data?versionID=never-issued", "data_mismatched")]
    [InlineData("saveResult?versionID=OLD&preCommitID=second", "data_saved")]
    [InlineData("saveResult?versionID=NEW&preCommitID=lost", "same_data")]
    [InlineData("saveResult?versionID=OLD&preCommitID=lost", "data_mismatched")]
    public async Task The_answer_depends_on_what_the_client_knows(string endpoint, string status)
    {
        var old = VersionOf(await UploadAsync("a", "first"));
        var latest = VersionOf(await UploadAsync("b", "second", old));

        var answer = await server.SendAsync(HttpMethod.Get, "savedata", endpoint.Replace("OLD", old).Replace("NEW", latest), "ada");

        // Whatever the status, the answer carries the latest version.
        Assert.Equal((status, latest), (StatusOf(answer), VersionOf(answer)));
    }

    [Fact]
    public async Task An_upload_without_a_version_never_replaces_a_save_and_a_repeated_one_is_stored_once()
    {
        // Without a version the query ends in a bare "versionID=", which is how a client without
        // an earlier save uploads.
        var first = await UploadAsync("a", "first");

        Assert.Equal("data_mismatched", StatusOf(await UploadAsync("b", "second")));
        // The same commit gets the same answer again, version included. The texts are compared
        // because two JsonObjects are equal only when they are one instance.
        Assert.Equal(first.Body.ToJsonString(), (await UploadAsync("a", "first")).Body.ToJsonString());
    }

    [Fact]
    public async Task A_save_is_only_its_owners()
    {
        await UploadAsync("a", "first");

        Assert.Equal(10, (await server.SendAsync(HttpMethod.Get, "savedata", "data", "bo")).ErrorCode);
        Assert.Equal(10, (await server.SendAsync(HttpMethod.Get, "savedata", "saveResult?preCommitID=first", "bo")).ErrorCode);
        Assert.Equal(HttpStatusCode.Unauthorized, (await server.SendAsync(HttpMethod.Get, "savedata", "data", null)).Status);
    }

    [Theory]
    [InlineData("{}")]
    [InlineData("""{"data":{}}""")]
    [InlineData("""{"data":{"metaBytes":"{}","identityBytes":"{}","gameBytes":"","transactionBytes":"{}"}}""")]
    [InlineData("""{"data":{"metaBytes":"{}","identityBytes":"{}","gameBytes":7,"transactionBytes":"{}"}}""")]
    public async Task What_is_no_save_is_refused(string body) =>
        Assert.Equal(HttpStatusCode.BadRequest, (await server.SendAsync(HttpMethod.Post, "savedata", "data", "ada", body)).Status);

    /// <summary>The game sends at most 512,000 bytes of logs, and escapes each of these letters in six.</summary>
    [Fact]
    public async Task A_save_travels_with_all_its_logs()
    {
        // The letter takes two bytes in UTF-8, so 256,000 of them fill the 512,000 bytes. Escaped
        // in six they grow to 1,536,000, and the save adds 400,000 more.
        var upload = new { Data = new RecordTexts("{}", "{}", new string('x', 400_000), "{}"), Logs = new string('Ж', 512_000 / 2) };

        Assert.Equal("data_saved", StatusOf(await server.SendAsync(HttpMethod.Post, "savedata", "data", "ada", upload)));
    }

    private static string? StatusOf(TestServer.Answer answer) => (string?)answer.Body["status"];

    private static string VersionOf(TestServer.Answer answer) => (string)answer.Body["versionID"]!;

    private Task<TestServer.Answer> UploadAsync(string game, string commit, string? version = null) =>
        server.SendAsync(
            HttpMethod.Post,
            "savedata",
            $"data?preCommitID={commit}&versionID={version}",
            "ada",
            new { Data = new RecordTexts("{}", "{}", game, "{}") }
        );
}
