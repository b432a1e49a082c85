/*
 * Builds requests for named datasets and sends them through one web service client. Each public
 * method fills in the query parameters and passes the running exchange to ReadAsync, which unwraps
 * the parsed answer and logs a refusal. Callers have to look at errorCode and status themselves,
 * as a refusal does not throw. A caller that passes a preCommitId when posting can use it
 * afterwards to ask how the post ended.
 */
using Engine.Json;
using Lattix.Startup;
using Lattix.Util.Http;
using Lattix.Util.Text;

namespace Lattix.Util.Net.Services.CloudSave;

/// <summary>
/// The client of the global data service: named, versioned datasets that belong to no player and are the same in every
/// environment. A refusal is logged and returned like any other answer.
/// </summary>
public sealed class GlobalDataAPIService(IVornickWebServiceClientFactory clientFactory)
{
    public const string ServiceID = "globaldata";

    /// <summary>
    /// Built with a fixed environment instead of the running one, which keeps the datasets the same
    /// everywhere.
    /// </summary>
    private readonly IVornickWebServiceClient client = clientFactory.CreateClient(ServiceID, new TestEnvironmentInstance("", 'p'));

    /// <param name="versionId">No data is sent when this is still the latest version.</param>
    public Task<GlobalDataResponse> GetSave(string dataset, string? versionId = null)
    {
        // The method is not async, so a bad argument throws at the call itself and not when the
        // task is awaited.
        RequireUseful(dataset, nameof(dataset));
        return ReadAsync(
            client.GetRaw<GlobalDataResponse>(Endpoints.GetSave, null, request => Identify(request, dataset, versionId, null))
        );
    }

    /// <param name="versionId">The version that the data is based on.</param>
    /// <param name="preCommitId">Lets <see cref="SaveResult"/> ask for the outcome later.</param>
    public Task<GlobalDataResponse> PostSave(
        string dataset,
        string data,
        JsonMap? metadataTags = null,
        string? versionId = null,
        string? preCommitId = null
    )
    {
        RequireUseful(dataset, nameof(dataset));
        RequireUseful(data, nameof(data));
        return ReadAsync(
            client.PostRaw<GlobalDataResponse>(
                Endpoints.PostSave,
                null,
                request =>
                {
                    Identify(request, dataset, versionId, preCommitId);
                    // The tags travel as one parameter of JSON text, whereas GetSaveList sends
                    // each tag as a parameter of its own.
                    request.AddFilledParameter(Keys.MetadataTags, metadataTags?.ToString());
                    request.Body = data;
                }
            )
        );
    }

    /// <summary>
    /// Finds the post by the same preCommitId that was given to PostSave.
    /// </summary>
    public Task<GlobalDataResponse> SaveResult(string? preCommitId, string? dataset, string? versionId) =>
        ReadAsync(
            client.GetRaw<GlobalDataResponse>(Endpoints.GetSaveResult, null, request => Identify(request, dataset, versionId, preCommitId))
        );

    /// <summary>The datasets that carry all of these tags.</summary>
    public Task<GetSaveListResponse> GetSaveList(JsonMap metadataTags)
    {
        if (metadataTags is null)
            throw new ArgumentNullException(nameof(metadataTags), "metadataTags must be a valid json object of key/value pairs");

        return ReadAsync(
            client.GetRaw<GetSaveListResponse>(
                Endpoints.GetSaveList,
                null,
                request =>
                {
                    // Names and values are escaped, so that a tag such as a&b goes out as a%26b
                    // and does not split the query. An empty map adds no parameter.
                    foreach (var (name, value) in metadataTags)
                        request.AddParameter(Uri.EscapeDataString(name), Uri.EscapeDataString(value.ToStringInvariant()));
                }
            )
        );
    }

    private static void RequireUseful(string? value, string name)
    {
        // Blank text is refused as well as null and empty text.
        if (string.IsNullOrWhiteSpace(value))
            throw new ArgumentException($"{name} not set to a useful value!");
    }

    /// <summary>
    /// Shared by the calls on a single dataset, so that they name it alike; GetSave passes null for
    /// the preCommitId.
    /// </summary>
    private static void Identify(VornickHttpRequest request, string? dataset, string? versionId, string? preCommitId)
    {
        request.AddFilledParameter(Keys.Dataset, dataset);
        request.AddFilledParameter(Keys.VersionId, versionId);
        request.AddFilledParameter(Keys.PreCommitId, preCommitId);
    }

    private static async Task<T> ReadAsync<T>(Task<IVornickWebServiceClient.WrappedResponse<T>> exchange)
        where T : Response
    {
        // An exception from the exchange passes through this await to the caller; only an answer
        // that was parsed gets further.
        var response = (await exchange).ParsedResponse;
        if (response.errorCode > 0)
            Log.E(response.error);
        return response;
    }

    public static class Endpoints
    {
        /// <summary>
        /// Reading and posting share a path and differ in the HTTP method.
        /// </summary>
        public const string GetSave = "save";
        public const string PostSave = "save";
        public const string GetSaveResult = "saveResult";
        public const string GetSaveList = "saves";
    }

    /// <summary>The names of the query parameters.</summary>
    public static class Keys
    {
        public const string Dataset = "dataset";
        public const string MetadataTags = "metadataTags";
        public const string VersionId = "versionId";
        public const string PreCommitId = "preCommitId";
    }

    /// <summary>The members of the responses are named as on the wire.</summary>
    public abstract class Response
    {
        /// <summary>
        /// Stays 0 when the answer does not set it, which ReadAsync takes as no error.
        /// </summary>
        public int errorCode { get; set; }

        public string? error { get; set; }
    }

    public sealed class GlobalDataResponse : Response
    {
        public string? status { get; set; }

        public string? versionId { get; set; }

        public string? data { get; set; }

        /// <summary>
        /// The comparison is exact and case-sensitive. With a null or unknown status, this and the
        /// three properties below are all false.
        /// </summary>
        public bool SameData => status == SaveStatus.SameData;

        public bool NewDataVersion => status == SaveStatus.NewDataVersion;

        public bool DataSaved => status == SaveStatus.DataSaved;

        public bool DataMismatched => status == SaveStatus.DataMismatched;
    }

    public sealed class GetSaveListResponse : Response
    {
        /// <summary>
        /// Starts out empty, so that an answer without the member can still be enumerated.
        /// </summary>
        public string[] datasets { get; set; } = [];
    }
}
