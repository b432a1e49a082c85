using System.Net;
using System.Text.Json;
using Lattix.GameData;
using Lattix.Startup;
using Lattix.Util.Http;

namespace Lattix.Util.Net.Services.Authentication;

/// <summary>Calls the hosted authentication service. Unlike the web-service client it logs nothing, because the bodies hold secrets.</summary>
public sealed class IdentityClient(IVornickHttpClient httpClient, Lazy<WebServiceSettings> settings, TestEnvironmentInstance environment)
{
    internal static readonly JsonSerializerOptions Json = new(JsonSerializerDefaults.Web)
    {
        RespectNullableAnnotations = true,
        RespectRequiredConstructorParameters = true,
    };

    private static readonly TimeSpan Timeout = TimeSpan.FromSeconds(15);

    /// <exception cref="BackendAuthException">The service refused, or gave no usable answer.</exception>
    internal async Task<T> PostAsync<T>(string endpoint, IdentityProtocol.Call call)
    {
        var host = settings.Value.GetHost(IdentityProtocol.ServiceID, environment.EnvironmentString);
        var request = new VornickPostRequest
        {
            BaseUrl = $"https://{host}/{BuildInfo.ApplicationName}/{endpoint}",
            Body = JsonSerializer.Serialize(call, Json),
        };
        try
        {
            var response = await httpClient.SendAsync(request, authMethod: null, timeout: Timeout);
            if (response.HttpStatusCode == HttpStatusCode.OK)
                return Read<T>(response);

            var refusal = Read<DefaultErrorResponse>(response);
            throw response.HttpStatusCode == HttpStatusCode.BadRequest && refusal.errorCode != 0
                ? new BackendAuthException(refusal.errorCode, refusal.error)
                : CreateNetworkFailure();
        }
        catch (Exception failure) when (failure is VornickHttpClientException or JsonException)
        {
            throw CreateNetworkFailure();
        }
    }

    private static T Read<T>(VornickResponse response) =>
        JsonSerializer.Deserialize<T>(response.GetText() ?? "", Json) ?? throw new JsonException();

    private static BackendAuthException CreateNetworkFailure() =>
        new(AuthErrorCodes.NetworkRequestFailed, "The sign-in service could not be reached. Please try again later.");
}
