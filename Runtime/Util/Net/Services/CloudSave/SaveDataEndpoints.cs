using Engine.Json;
using Lattix.Util.Http;
using static Lattix.Util.Net.Services.CloudSave.HarvaneSaveDataAPIService;

namespace Lattix.Util.Net.Services.CloudSave;

/// <summary>The three requests of the cloud save service.</summary>
internal sealed class SaveDataEndpoints(IVornickWebServiceClient client, IAuthService auth)
{
    /// <param name="knownVersion">The service sends no data when this is still the latest one.</param>
    public Task<SaveDataAnswer> FetchAsync(string? knownVersion) =>
        ReadAsync(
            client.GetRaw<HarvaneSyncResponse>(
                DataEndpoint,
                auth.Token,
                request => request.AddFilledParameter(VersionParameter, knownVersion)
            )
        );

    public Task<SaveDataAnswer> GetUploadOutcomeAsync(Record record) =>
        ReadAsync(client.GetRaw<HarvaneSyncResponse>(SaveResultEndpoint, auth.Token, request => AddUploadParameters(request, record)));

    /// <summary>Parses the whole save and reads the logs, so it belongs on a worker thread.</summary>
    public static string CreateUploadBody(Record record)
    {
        var body = new JsonMap { ["data"] = JsonText.TryParseMap(record.Data) ?? [] };
        if (Record.PendingDeltaToJSONObject(record.SynchronizingPostedInventoryDelta) is { } delta)
            body["inventoryDelta"] = delta;
        if (UploadLogs.Read() is { } logs)
            body["logs"] = logs;
        return body.ToString();
    }

    public Task<SaveDataAnswer> UploadAsync(Record record, string body)
    {
        return ReadAsync(client.PostRaw<HarvaneSyncResponse>(DataEndpoint, auth.Token, SetUp));

        void SetUp(VornickPostRequest request)
        {
            AddUploadParameters(request, record);
            if (!string.IsNullOrEmpty(record.VersionId))
                request.AddParameter("performVersionCheck", "true");
            request.Body = body;
        }
    }

    private static void AddUploadParameters(VornickHttpRequest request, Record record)
    {
        request.AddFilledParameter(VersionParameter, record.VersionId);
        request.AddFilledParameter(CommitParameter, record.SynchronizingCommitID);
    }

    private static async Task<SaveDataAnswer> ReadAsync(Task<IVornickWebServiceClient.WrappedResponse<HarvaneSyncResponse>> exchange)
    {
        var (raw, parsed) = await exchange;
        return new SaveDataAnswer(
            raw,
            parsed.status,
            parsed.versionID,
            parsed.data is { Count: > 0 } ? parsed.data.ToString() : null,
            parsed.errorCode,
            parsed.error
        );
    }

    /// <summary>Named as on the wire.</summary>
    private sealed class HarvaneSyncResponse
    {
        public string? versionID { get; set; }

        public string? status { get; set; }

        public int errorCode { get; set; }

        public string? error { get; set; }

        public JsonMap? data { get; set; }
    }
}

/// <param name="Status">One of <see cref="SaveStatus"/>.</param>
/// <param name="Data">The text of the server's main record; null when it sent none.</param>
internal sealed record SaveDataAnswer(VornickResponse Raw, string? Status, string? Version, string? Data, int ErrorCode, string? Error);
