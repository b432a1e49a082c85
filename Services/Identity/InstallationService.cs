using Lattix.Purchases;
using PDLX.Server.Hosting;

namespace PDLX.Server.Identity;

/// <summary>Gives an installation of the game a token for the platform's store, which knows machines and not players.</summary>
public sealed class InstallationService : ILocalService
{
    private const int MinSecretLength = 32;

    public string ID => StoreAccount.ServiceID;

    /// <summary>The account follows from the secret, so nobody gets a token for an installation whose secret they lack.</summary>
    public static string GetAccount(string installationToken) => $"installation-{Secrets.Digest(installationToken)}";

    public void Configure(ServiceBuilder service) => service.Post(StoreAccount.TokenEndpoint).AllowAnonymous().Handle(IssueToken);

    private static object IssueToken(ServiceRequest request) =>
        request.Body<Proof>() is { InstallationToken: { Length: >= MinSecretLength } secret }
            ? new { Token = PlayerTokens.Issue(request, GetAccount(secret)) }
            : throw RefusalException.Invalid("The installation token is too short.");

    private sealed record Proof(string InstallationToken);
}
