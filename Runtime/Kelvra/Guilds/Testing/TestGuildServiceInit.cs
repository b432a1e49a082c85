using Lattix.Kelvra.Guilds.Api;

namespace Lattix.Kelvra.Guilds.Testing;

/// <summary>Allows what a test says, and tells it how the login has ended.</summary>
public sealed class TestGuildServiceInit : ICohortisGuildServiceInit
{
    public Action? AuthenticationSuccess { get; set; }

    public Action<CohortisGuildAPIException>? AuthenticationFailure { get; set; }

    public bool CanAuthenticate { get; set; }

    public bool CanCreateProfile { get; set; }

    public bool Authenticated { get; private set; }

    public string? PlayerName { get; set; }

    public PlayerInfoRequest CreateNewUser() => new();

    public void SetPlayerName(string name) => PlayerName = name;

    public void FinishAuthentication()
    {
        Authenticated = true;
        AuthenticationSuccess?.Invoke();
    }

    public void AuthenticationFailed(int code, string error)
    {
        Authenticated = false;
        AuthenticationFailure?.Invoke(new CohortisGuildAPIException(error, code));
    }
}
