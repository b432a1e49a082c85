/*
 * Runs the game's client for global data against the GlobalDataService and checks versions, tags
 * and refusals from the caller's side. Await completes a call of the client, while Run reaches the
 * service's database directly to create rows that the client could not. Errors that a call will
 * log are announced with ExpectError before it is made.
 */
using Engine.Json;
using Lattix.Util.Net.Services.CloudSave;
using PDLX.Server.Saves;

namespace Tests.Services.Saves;

public sealed class GlobalDataTests : IDisposable
{
    private readonly TestGame game = new();
    private readonly TestServices services;
    private readonly GlobalDataAPIService client;

    public GlobalDataTests()
    {
        services = new TestServices(game.Test, new GlobalDataService());
        client = game.Get<GlobalDataAPIService>();
    }

    public void Dispose()
    {
        // The game goes first, as its client calls the services.
        game.Dispose();
        services.Dispose();
    }

    [Fact]
    public void Datasets_are_versioned_and_found_by_their_tags()
    {
        // The ampersand and the space have to survive being sent in a query.
        var tags = new JsonMap { ["kind"] = "a&b c", ["season"] = "1" };
        var saved = game.Test.Await(client.PostSave("top ten", "text", tags, preCommitId: "first"));
        game.Test.Await(client.PostSave("other", "text", new JsonMap { ["season"] = "1" }));

        Assert.Equal("text", game.Test.Await(client.GetSave("top ten")).data);
        Assert.True(game.Test.Await(client.GetSave("top ten", saved.versionId)).SameData);
        // The version named is not the current one, so nothing is overwritten.
        Assert.True(game.Test.Await(client.PostSave("top ten", "stale", versionId: "old")).DataMismatched);
        Assert.True(game.Test.Await(client.SaveResult("first", "top ten", null)).DataSaved);
        // The other dataset shares only the season, so a match needs both tags.
        Assert.Equal(["top ten"], game.Test.Await(client.GetSaveList(tags)).datasets);
    }

    [Fact]
    public void A_dataset_takes_only_so_many_tags_and_one_that_has_more_is_still_found()
    {
        var many = new JsonMap(Enumerable.Range(0, 100).Select(static number => KeyValuePair.Create($"tag{number}", (object?)"x")));
        game.Test.Await(client.PostSave("old", "text"));
        services.Run(context =>
        {
            // Writes 100 tags directly, since a save through the client is refused above 20.
            foreach (var tag in many.Keys)
                context.Db.Execute($"INSERT INTO dataset_tags VALUES ('old', {tag}, 'x')");
        });
        game.Test.ExpectError("at most 20 tags");
        game.Test.ExpectError("There is no save.");

        Assert.NotNull(game.Test.Await(client.PostSave("new", "text", many)).error);
        Assert.NotNull(game.Test.Await(client.GetSaveList(many)).error);

        Assert.Equal(SaveErrorCodes.SaveNotFound, game.Test.Await(client.GetSave("new")).errorCode);
        Assert.Equal(["old"], game.Test.Await(client.GetSaveList(new JsonMap { ["tag7"] = "x", ["tag99"] = "x" })).datasets);
    }

    [Fact]
    public void A_refusal_is_logged_and_returned_and_a_blank_name_is_not_sent()
    {
        game.Test.ExpectError("There is no save.");

        Assert.Equal(SaveErrorCodes.SaveNotFound, game.Test.Await(client.GetSave("unknown")).errorCode);
        // The client itself throws here, before any request is made.
        Assert.Throws<ArgumentException>(() => game.Test.Await(client.GetSave("   ")));
    }
}
