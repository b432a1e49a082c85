/*
 * Drives one synchronisation of the cloud save in a loop: choose a request from the state of the
 * stored record, send it, and let a handler turn the answer into a result text, another attempt or
 * an exception. The record is shared with the game through the store and is read afresh at each
 * step, because it can change during an await. The user and the store's generation are captured at
 * construction, so an instance serves a single run for one user and one save. Uploads are marked
 * in the record before they are sent, which lets a later run ask what became of them.
 */
using System.Net;
using Lattix.Saving;
using Lattix.Saving.Backings;
using Lattix.Util.Http;
using static Lattix.Util.Net.Services.CloudSave.HarvaneSaveDataAPIService;

namespace Lattix.Util.Net.Services.CloudSave;

/// <summary>
/// One synchronisation: a few attempts of one request each, until the device and the server agree. The game may save while a
/// request is on its way, so each answer is applied to the record as it is then. A handler's null result asks for another attempt.
/// </summary>
internal sealed class CloudSynchronization(
    HarvaneSaveDataAPIService service,
    CloudRecordStore store,
    SaveDataEndpoints endpoints,
    IAuthService auth
)
{
    private const int MaxRetries = 3;

    /// <summary>
    /// Captured when the object is built, so that a user change or a wipe before the first request
    /// is noticed too.
    /// </summary>
    private readonly string? userId = auth.UserId;
    private readonly int generation = store.Generation;
    /// <summary>
    /// The loop condition takes a try before the attempt starts: during the first of 3 attempts
    /// this is 2, during the last it is 0.
    /// </summary>
    private int triesLeft = MaxRetries;

    /// <summary>The request only asks about an earlier upload, which uses up no try.</summary>
    private bool isAskingForOutcome;

    private Record Record => store.Record;

    /// <summary>
    /// Returns a text that describes the outcome. Failures of an exchange and refusals by the
    /// server surface as SynchronizeException.
    /// </summary>
    public async Task<string> RunAsync()
    {
        // The save that asked for this has used up its frame's time.
        await Task.Yield();
        while (triesLeft-- > 0)
        {
            SaveLog.Write($"SynchronizeAsync attempt {MaxRetries - triesLeft} of {MaxRetries}");
            // A closed connection has used up a try, and the next attempt chooses its request
            // anew.
            if (await ExchangeAsync() is not { } answer)
                continue;

            // Raised before the answer is judged, so listeners also get the refusals.
            service.RaiseUploadFinished(answer.Raw);
            if (answer.Data is not null)
                service.RaiseOtherDataArrived();
            // An expired sign-in is handled here and not in Apply: the token is refreshed, and the
            // next attempt repeats the exchange if a try is left.
            if (answer.Raw.HttpStatusCode == HttpStatusCode.Unauthorized)
                await auth.RefreshTokenAsync();
            else if (Apply(answer) is { } outcome)
                return outcome;
        }

        throw new SynchronizeException("Max retry count reached");
    }

    private static string Require(string? value, string what) =>
        string.IsNullOrEmpty(value) ? throw new SynchronizeException($"The server's answer has no {what}.") : value;

    /// <returns>Null when the server closed the connection.</returns>
    private async Task<SaveDataAnswer?> ExchangeAsync()
    {
        try
        {
            // Checked on both sides of the request: earlier awaits may have let the user change,
            // and an answer for one user must not be applied to the record of another.
            EnsureSameSave();
            var answer = await SendAsync();
            EnsureSameSave();
            return answer;
        }
        catch (VornickHttpClientException failure)
            when (failure.InnerException is WebException { Status: WebExceptionStatus.ConnectionClosed })
        {
            SaveLog.Write(failure.Message);
            return null;
        }
        catch (Exception failure) when (failure is not SynchronizeException)
        {
            // Wrapped so that callers meet one exception type; a SynchronizeException passes
            // through the filter unchanged.
            throw new SynchronizeException(failure.Message, failure);
        }
    }

    private void EnsureSameSave()
    {
        if (generation != store.Generation || userId != auth.UserId)
            throw new SynchronizeException("The save was wiped or the user changed during the synchronisation.");
    }

    private Task<SaveDataAnswer> SendAsync()
    {
        isAskingForOutcome = false;
        // The record in memory belongs to another user, so it is not uploaded, and its version is
        // not sent with the request.
        if (store.Ownership == SaveOwnership.Foreign)
            return Logged("GET data (user mismatch)", endpoints.FetchAsync(null));
        // Detached before the checks below, which read the record again and must see the adopted
        // one.
        if (store.Ownership == SaveOwnership.Adoptable)
            store.Write(Record.Detached());
        // There is nothing to upload, so the server is only asked whether it has something newer
        // than this version.
        if (Record.Synchronized || !Record.HasData)
            return Logged("GET data", endpoints.FetchAsync(Record.VersionId));

        // An upload was started but its outcome is unknown. Asking first avoids posting the same
        // save twice.
        isAskingForOutcome = Record.Synchronizing;
        return isAskingForOutcome ? Logged("GET saveResult", endpoints.GetUploadOutcomeAsync(Record)) : Logged("POST data", UploadAsync());
    }

    private async Task<SaveDataAnswer> UploadAsync()
    {
        // A snapshot: the game may save again during the upload, and OnSaved then needs the data
        // that was really sent.
        var posted = Record.MarkSyncStarted();
        store.PostedData = posted.Data;
        var body = Task.Run(() => SaveDataEndpoints.CreateUploadBody(posted));
        // The marked record is written before the request leaves, so that a launch after a crash
        // knows of the upload. The body is built on a worker thread meanwhile.
        await Task.WhenAll(store.WriteAsync(posted), body);
        // The wait leaves time for a wipe or a user change, after which this snapshot must not be
        // sent.
        EnsureSameSave();
        return await endpoints.UploadAsync(posted, await body);
    }

    /// <summary>
    /// The exchange has already begun when this logs, because arguments are evaluated first. For an
    /// upload the line therefore shows the record as already marked.
    /// </summary>
    private Task<SaveDataAnswer> Logged(string request, Task<SaveDataAnswer> exchange)
    {
        SaveLog.Write(
            $"SynchronizeAsync {request}; userId {userId}; record.UserID = {Record.UserId}; needsSync = {Record.NeedsSync}; "
                + $"synchronizingCommitID = {Record.SynchronizingCommitID}; hasData = {Record.HasData}"
        );
        return exchange;
    }

    /// <summary>
    /// Arms are tried from top to bottom, so the specific codes must stay above the general ones. A
    /// locked save gives null on attempts 1 and 2, when 2 and 1 tries are left, and throws on
    /// attempt 3, when none is.
    /// </summary>
    private string? Apply(SaveDataAnswer answer) =>
        (answer.Raw.HttpStatusCode, answer.Status, answer.ErrorCode) switch
        {
            (HttpStatusCode.OK, SaveStatus.DataSaved, _) => OnSaved(answer),
            (HttpStatusCode.OK, SaveStatus.SameData, _) => OnSameData(),
            (HttpStatusCode.OK, SaveStatus.NewDataVersion, _) => OnNewVersion(answer),
            (HttpStatusCode.OK, SaveStatus.DataMismatched, _) => OnConflict(answer, SaveConflictScenario.Standard),
            (HttpStatusCode.OK, SaveStatus.DataDiscarded, _) => OnDiscarded(answer),
            (HttpStatusCode.OK, _, _) => throw new SynchronizeException("Unsupported status Unknown"),
            (HttpStatusCode.BadRequest, _, SaveErrorCodes.SaveNotFound) => OnNotFound(),
            (HttpStatusCode.BadRequest, _, SaveErrorCodes.SaveLocked) => triesLeft > 0
                ? null
                : throw new SynchronizeException("Save locked (60). Max retries reached."),
            (HttpStatusCode.BadRequest, _, SaveErrorCodes.PendingChanges) => throw new SynchronizeException(
                $"Pending changes (50): {answer.Error}"
            ),
            (HttpStatusCode.BadRequest, _, _) => throw new SynchronizeException($"Server error: {answer.Error}"),
            _ => throw new SynchronizeException($"Error: {answer.Raw.GetText()}"),
        };

    private string? OnSaved(SaveDataAnswer answer)
    {
        var version = Require(answer.Version, "version");
        var saved = Record.MarkSynchronizedAfterSuccessfulPostFromPersistedSnapshot(version, userId);
        // Data sent along with the answer is taken only if the game has not saved since; otherwise
        // it would overwrite the newer save.
        var takesData = answer.Data is not null && saved.Synchronized;
        // With newer local changes, the common data is what was posted, not what the record holds
        // now. After a restart PostedData is null, and then nothing is noted.
        if ((saved.Synchronized ? answer.Data ?? saved.Data : store.PostedData) is { } common)
            store.NoteCommonData(version, common);

        // If the game is killed before the background write, the next launch asks the server for the outcome.
        if (takesData)
            store.Write(saved with { Data = answer.Data });
        else
            AsyncUtil.FireAndForget(store.WriteAsync(saved));
        UploadLogs.Discard();
        // An outcome query that leaves newer changes goes on to upload them. After a real upload
        // they wait for the next synchronisation.
        return isAskingForOutcome && !saved.Synchronized
            ? RetryAfterOutcome()
            : $"Data saved. New version is {version}{(takesData ? " and data was updated" : "")}";
    }

    private string? OnSameData()
    {
        if (!Record.Synchronizing)
            return "Data already up to date.";

        SaveLog.Write("Previous sync incomplete. Retrying.");
        // Clears the upload mark, so that the next attempt posts the data instead of asking for
        // the outcome again.
        store.Write(Record.WithoutUpload());
        return isAskingForOutcome ? RetryAfterOutcome() : null;
    }

    private string? RetryAfterOutcome()
    {
        // Gives back the try that the loop took: 3 became 2 and is 3 again, so the next attempt is
        // logged under the same number.
        triesLeft++;
        return null;
    }

    private string? OnNewVersion(SaveDataAnswer answer)
    {
        // The game has saved while the new version was on its way, so both sides have changed.
        if (Record is { HasData: true, Synchronized: false } && store.Ownership == SaveOwnership.Own)
            return OnConflict(answer, SaveConflictScenario.Standard);

        TakeServerData(answer);
        return $"Data loaded. New version is {answer.Version}";
    }

    private string? OnDiscarded(SaveDataAnswer answer)
    {
        SaveLog.Write($"Data discarded by server. Error: \"{answer.Error}\"");
        // Without a handler OnConflict would throw, so the server's data is taken unasked in that
        // case.
        if (service.OnConflict is not null)
            return OnConflict(answer, SaveConflictScenario.ServerDiscardedPost);

        TakeServerData(answer);
        return $"Data discarded by server; using server data. New version is {answer.Version}";
    }

    private string? OnConflict(SaveDataAnswer answer, SaveConflictScenario scenario)
    {
        var remoteVersion = Require(answer.Version, "version");
        var remoteData = Require(answer.Data, "data");
        // The mark goes before the handler runs, so that a local save it keeps is posted afresh.
        if (Record.Synchronizing)
            store.Write(Record.WithoutUpload());
        // The handler settles the record itself and returns true; false, or no handler at all,
        // ends the run.
        if (service.OnConflict?.Invoke(Record.Data ?? "", remoteData, Record.VersionId, remoteVersion, scenario) != true)
            throw new SynchronizeException("User cancelled conflict resolution");

        store.NoteCommonData(remoteVersion, remoteData);
        service.RaiseConflictDetected();
        // Read again after the handler: a synchronized record means that the server's data was
        // chosen, and any other needs another attempt to upload it.
        return Record.Synchronized ? $"Conflict resolved using data from server. New version is {remoteVersion}" : null;
    }

    private string? OnNotFound()
    {
        if (!Record.HasData)
            return "New user. No data exists on server.";

        // The server has never had this save, or has lost it.
        store.Write(Record.Detached());
        return null;
    }

    private void TakeServerData(SaveDataAnswer answer)
    {
        // Both values are required before anything is raised or stored, so an incomplete answer
        // leaves the record as it was.
        var fetched = Record.WithData(Require(answer.Data, "data")).MarkSynchronized(Require(answer.Version, "version"), userId);
        // Must come before the write, which replaces both the data and the owner that are read
        // here.
        if (Record.HasData && store.Ownership == SaveOwnership.Foreign)
            service.RaiseForeignDataWillBeReplaced(Record.Data!);
        store.Write(fetched);
        store.NoteCommonData(fetched.VersionId!, fetched.Data!);
    }
}
