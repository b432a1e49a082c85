using System.Net;
using Engine.Json;
using Lattix.Startup;
using Lattix.Util.Json;
using Lattix.Util.Net.Services;

namespace Lattix.Purchases;

/// <summary>This installation's account with the platform's store, which knows the machine and not the game's player.</summary>
public sealed class StoreAccount(IVornickWebServiceClientFactory clientFactory, IBackendApp app)
{
    public const string ServiceID = "installations";
    public const string TokenEndpoint = "token";

    private readonly IVornickWebServiceClient client = clientFactory.CreateClient(ServiceID);
    private string? token;

    /// <summary>Runs an exchange with the account's token, and once more with a new token if the service refuses it.</summary>
    public async Task<IVornickWebServiceClient.WrappedResponse<T>> AuthorizeAsync<T>(
        Func<string?, Task<IVornickWebServiceClient.WrappedResponse<T>>> exchange
    )
    {
        var answer = await exchange(token ??= await FetchTokenAsync());
        return answer.RawResponse.HttpStatusCode == HttpStatusCode.Unauthorized ? await exchange(token = await FetchTokenAsync()) : answer;
    }

    private async Task<string?> FetchTokenAsync()
    {
        var proof = new JsonMap { ["installationToken"] = await app.GetInstallationTokenAsync() };
        var answer = await client.PostRaw<TokenAnswer>(TokenEndpoint, token: null, request => request.Body = proof.ToJson());
        return answer.ParsedResponse.token;
    }

    private sealed class TokenAnswer
    {
        public string? token { get; init; }
    }
}
