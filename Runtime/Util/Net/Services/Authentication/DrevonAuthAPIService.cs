using Lattix.Util.Http;

namespace Lattix.Util.Net.Services.Authentication;

/// <inheritdoc cref="IDrevonAuthAPIService"/>
public class DrevonAuthAPIService(IVornickWebServiceClientFactory clientFactory) : IDrevonAuthAPIService
{
    public const string ServiceID = "auth";
    public const string UserKeyEndpoint = "userKey";
    public const string UserEndpoint = "user";
    public const string EmailParameter = "email";
    public const string NameParameter = "name";

    private readonly IVornickWebServiceClient client = clientFactory.CreateClient(ServiceID);

    public async Task<string?> GetUserKeyAsync() => (await client.Get<GetUserKeyResponse>(UserKeyEndpoint)).Response.userKey;

    public virtual async Task DeleteUserAsync(string? email, string? name)
    {
        var (_, error) = await client.Delete<DeleteUserResponse>(UserEndpoint, SetUp, treatErrorCodeAsNormalResponse: true);
        if (!string.IsNullOrEmpty(error.Error) || error.ErrorCode != 0)
            throw new DrevonAuthAPIException(error);

        void SetUp(VornickDeleteRequest request)
        {
            if (!string.IsNullOrEmpty(email))
                request.AddPrivateParameter(EmailParameter, email);
            if (!string.IsNullOrEmpty(name))
                request.AddPrivateParameter(NameParameter, name);
        }
    }

    public sealed class DrevonAuthAPIException(IErrorResponse error) : Exception($"Error: {error.Error}; Code: {error.ErrorCode}")
    {
        public int Code { get; } = error.ErrorCode;

        public string Error { get; } = error.Error;
    }

    private sealed class GetUserKeyResponse : DefaultErrorResponse
    {
        public string? userKey { get; init; }
    }

    private sealed class DeleteUserResponse : DefaultErrorResponse
    {
        public bool success { get; init; }
    }
}
