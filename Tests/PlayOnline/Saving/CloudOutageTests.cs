/*
 * Disturbs the traffic between a running game and the cloud that stores its save, and checks that
 * the device's progress survives and arrives later. Intercept puts a false answer, an exception or
 * a lost reply in front of the save server, while two tests go offline or alter the database.
 * SurvivesWhile holds the path shared by the broken answers: fail once, earn more, restore the
 * connection and compare. The interceptor belongs to the game's connection and must be set back to
 * null before a test expects a real upload.
 */
using System.IO.Pipelines;
using System.Net;
using Lattix.Saving;
using static Lattix.Saving.AbstractSaveManager;

namespace Tests.Play.Saving;

/// <summary>The game stays playable whatever the cloud does, and catches up without the player's help.</summary>
public sealed class CloudOutageTests : IDisposable
{
    private readonly HeadlessGame game = SavingDriver.StartSynchronized();

    public void Dispose() => game.Dispose();

    /// <summary>
    /// The rows with status 200 matter most: they are not JSON, or they claim a result that does
    /// not fit the upload, so the status code alone must not count as success.
    /// </summary>
    [Theory]
    [InlineData(500, "{}")]
    [InlineData(401, "{}")]
    [InlineData(400, """{"errorCode":60}""")]
    [InlineData(200, "<html>")]
    [InlineData(200, """{"status":"same_data"}""")]
    [InlineData(200, """{"status":"data_saved"}""")]
    [InlineData(200, """{"status":"new_data_version","versionID":"9"}""")]
    [InlineData(200, """{"status":"data_mismatched","versionID":"9","data":7}""")]
    public void Errors_and_nonsense_cost_no_progress(int status, string body)
    {
        game.Test.ExpectError("server returned status");

        SurvivesWhile(() => new HttpResponseMessage((HttpStatusCode)status) { Content = new StringContent(body) });
    }

    /// <summary>
    /// Nothing writes to the pipe or completes it, so reading the body would wait forever. The
    /// client's own limit has to end it and report a failure.
    /// </summary>
    [Fact]
    public void A_server_that_never_finishes_its_answer_is_given_up() =>
        SurvivesWhile(static () => new HttpResponseMessage { Content = new StreamContent(new Pipe().Reader.AsStream()) });

    [Fact]
    public void A_game_that_starts_offline_signs_in_and_uploads_when_the_server_is_back()
    {
        game.Connection.IsOnline = false;
        game.Close();
        game.OpenSave();
        game.Test.Advance(1);
        game.Earn(40);

        game.Connection.IsOnline = true;
        game.WaitUntilSynchronized();

        Assert.Equal(game.Saves.Backing.GetData(), game.ReadCloudSave());
    }

    [Fact]
    public void An_upload_whose_answer_is_lost_is_no_conflict_with_the_progress_after_it()
    {
        // The handler belongs to the network and is needed after this test's invoker is gone, so
        // it is not disposed along with it.
        using var server = new HttpMessageInvoker(game.OwnNetwork!.Handler, disposeHandler: false);
        Intercept(request =>
        {
            // The request does reach the server before the exception hides the answer. The cloud
            // then holds the 40 while the device believes that the upload failed.
            Task.Run(() => server.SendAsync(request, CancellationToken.None)).Wait();
            throw new HttpRequestException();
        });
        game.Earn(40);
        Assert.Equal(SyncResult.Failed, game.Synchronize());
        game.Earn(2);
        var cash = game.Cash;

        game.Close();
        // Reset after the close, so an upload made while closing loses its answer as well.
        game.Connection.Intercept = null;
        game.Launch();
        game.WaitUntilSynchronized();

        Assert.Equal(cash, game.Cash);
        Assert.Equal(game.Saves.Backing.GetData(), game.ReadCloudSave());
        // The device goes on from a version that it does not know to be stored. The cloud's newer
        // save is its own, so no conflict copy may appear.
        Assert.Empty(game.KeptSaves(Lattix.Saving.Backings.KeptSaveReason.Conflict));
    }

    [Fact]
    public void An_upload_that_the_server_discards_brings_the_cloud_save_back_and_keeps_a_copy()
    {
        // Taken before the earning, because the false answer sends this older save back and the
        // cash must return to it.
        var (cash, cloud) = (game.Cash, game.ReadCloudSave());
        game.Earn(40);
        Intercept(_ => new HttpResponseMessage
        {
            Content = new StringContent($$"""{"status":"data_discarded","versionID":"9","data":{{cloud}}}"""),
        });

        // A discarded upload is a completed synchronization, not a failure: the device takes the
        // cloud's save and keeps its own as a conflict copy.
        Assert.Equal(SyncResult.Success, game.Synchronize());

        game.Connection.Intercept = null;
        Assert.Equal(cash, game.Cash);
        Assert.Single(game.KeptSaves(Lattix.Saving.Backings.KeptSaveReason.Conflict));
        game.SettleAtHome();
    }

    [Fact]
    public void A_save_during_an_upload_is_uploaded_next()
    {
        var cash = game.Saves.CurrentSaveGame.Currency.GetCurrency(CurrencyType.Cash);
        cash.AwardInGame(3, "test");
        // Not awaited, so that the second award and save fall into the running upload, which was
        // started with the 3.
        var uploading = game.Saves.SaveDataAsync(synchronize: true, force: false);
        game.Test.AdvanceFrames(1);
        cash.AwardInGame(2, "test");
        game.Saves.SaveData();

        Assert.Equal(SaveSyncResult.Success, game.Test.Await(uploading));
        Assert.True(game.Saves.Backing.HasUnsynchronizedData);
        // The 3 are settled by the finished upload. If the later 2 were dropped with them, or the
        // 3 stayed pending, this would not be (2, 0).
        Assert.Equal((2, 0), game.Saves.Backing.PendingInventoryDelta!["Cash"]);

        game.Synchronize();
        Assert.Equal(game.Saves.Backing.GetData(), game.ReadCloudSave());
    }

    [Theory]
    [InlineData("restored from a backup", true)]
    [InlineData("lost", false)]
    public void An_older_cloud_does_not_replace_the_device(string database, bool hasBackup)
    {
        // A false condition still creates the table, just without rows, so the same statements
        // below either restore the old state or leave the cloud empty.
        game.RunSql($"CREATE TABLE old_documents AS SELECT * FROM documents WHERE {hasBackup}");
        game.RunSql($"CREATE TABLE old_versions AS SELECT * FROM document_versions WHERE {hasBackup}");
        game.Earn(40);
        game.Synchronize();
        var (cash, running) = (game.Cash, game.Saves.CurrentSaveGame);
        // Documents and versions are set back together, so the server holds a consistent older
        // state while the device is ahead of it.
        game.RunSql($"DELETE FROM documents; INSERT INTO documents SELECT * FROM old_documents");
        game.RunSql($"DELETE FROM document_versions; INSERT INTO document_versions SELECT * FROM old_versions");

        Assert.Equal(SyncResult.Success, game.Synchronize());

        Assert.True(cash == game.Cash && running == game.Saves.CurrentSaveGame, database);
        Assert.Equal(game.Saves.Backing.GetData(), game.ReadCloudSave());
    }

    /// <summary>
    /// Takes a function and not a response, because a response's content may be consumed by one
    /// request and a retry needs a new one.
    /// </summary>
    private void SurvivesWhile(Func<HttpResponseMessage> answer)
    {
        var running = game.Saves.CurrentSaveGame;
        Intercept(_ => answer());
        game.Earn(40);

        Assert.Equal(SyncResult.Failed, game.Synchronize());

        game.Earn(2);
        game.Connection.Intercept = null;
        game.WaitUntilSynchronized();
        // Reads the cloud's save as a record of its own, without replacing the running game, so
        // that the two inventories can be compared.
        game.Saves.LoadMainRecord(game.ReadCloudSave(), out var uploaded);
        Assert.Same(running, game.Saves.CurrentSaveGame);
        Assert.False(uploaded!.GameData.Inventory.DiffersFrom(game.Data.Inventory));
        Assert.Null(game.Alert);
    }

    /// <summary>
    /// Answers requests to the save host alone. Null lets others, such as the sign-in, go through
    /// to the server.
    /// </summary>
    private void Intercept(Func<HttpRequestMessage, HttpResponseMessage> answer) =>
        game.Connection.Intercept = request =>
            request.RequestUri!.Host.StartsWith("savedata", StringComparison.Ordinal) ? answer(request) : null;
}
