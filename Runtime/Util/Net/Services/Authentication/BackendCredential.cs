namespace Lattix.Util.Net.Services.Authentication;

/// <summary>A password with its e-mail address, or a game service's access code. It is no record, so that it never prints its secret.</summary>
public sealed class BackendCredential : ICredential
{
    public required string Provider { get; init; }

    public string? Email { get; init; }

    public string? Secret { get; init; }

    public static BackendCredential ForEmail(string? email, string? password) =>
        new()
        {
            Provider = BackendProviderIds.Email,
            Email = email,
            Secret = password,
        };
}
