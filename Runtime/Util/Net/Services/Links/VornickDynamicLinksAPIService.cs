/*
 * Creates links by posting a record as JSON under its tag, and reads a record back from the path
 * made of tag, key and a fixed ending. Both directions share one client, made for the service ID
 * and the given environment. The private response types name their members as the answers do.
 */
using System.Net;
using System.Text.Json;
using Lattix.Util.Http;

namespace Lattix.Util.Net.Services.Links;

/// <inheritdoc cref="IVornickDynamicLinksAPIService"/>
public sealed class VornickDynamicLinksAPIService(
    IVornickWebServiceClientFactory clientFactory,
    Startup.TestEnvironmentInstance environment
) : IVornickDynamicLinksAPIService
{
    public const string ServiceID = "link";

    private readonly IVornickWebServiceClient client = clientFactory.CreateClient(ServiceID, environment);

    public string DestinationUrl => client.GetURL("");

    public async Task<string> CreateLinkAsync(LinkData linkData, string tag)
    {
        // The web options write camel-case names, so ImageUrl goes out as imageUrl, the name that
        // GetContentsResponse reads back.
        var body = JsonSerializer.Serialize(linkData, JsonSerializerOptions.Web);
        return (await client.Post<CreateLinkResponse>(Uri.EscapeDataString(tag), request => request.Body = body)).Response.link;
    }

    public async Task<LinkData> GetLinkContentsAsync(string tag, string key)
    {
        // Tag and key are escaped one by one, so a slash inside either cannot split the path:
        // "a/b" and "k" give a%2Fb/k/contents.
        var (raw, contents) = await client.GetRaw<GetContentsResponse>(
            $"{Uri.EscapeDataString(tag)}/{Uri.EscapeDataString(key)}/contents",
            token: null
        );
        // Both tests must pass: error code 0 with a status of 204 still throws.
        if (contents.errorCode != 0 || raw.HttpStatusCode != HttpStatusCode.OK)
        {
            throw new VornickHttpClientException(
                (long)raw.HttpStatusCode,
                raw.GetText(),
                $"something went wrong getting link contents: (ErrorCode:{contents.errorCode}, Error:{contents.error})"
            );
        }

        return new LinkData(contents.title, contents.description, contents.imageUrl, contents.metadata);
    }

    private sealed class CreateLinkResponse : DefaultErrorResponse
    {
        public string link { get; init; } = "";
    }

    private sealed class GetContentsResponse : DefaultErrorResponse
    {
        public string? title { get; init; }

        public string? description { get; init; }

        public string? imageUrl { get; init; }

        public string? metadata { get; init; }
    }
}
