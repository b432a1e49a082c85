using Lattix.Kelvra.Guilds.Api;

namespace Lattix.Kelvra.Guilds.Testing;

/// <summary>Allows what a test says, and tells it how the login has ended. The settings are shared by all instances.</summary>
public sealed class TestGuildServiceInit : ICohortisGuildServiceInit
{
    public static Action? AuthenticationSuccess { get; set; }

    public static Action<CohortisGuildAPIException>? AuthenticationFailure { get; set; }

    public static bool CanAuthenticateTestFlag { get; set; }

    public static bool CanCreateProfileTestFlag { get; set; }

    public bool CanAuthenticate => CanAuthenticateTestFlag;

    public bool CanCreateProfile => CanCreateProfileTestFlag;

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

    internal static void Reset()
    {
        AuthenticationSuccess = null;
        AuthenticationFailure = null;
        CanAuthenticateTestFlag = false;
        CanCreateProfileTestFlag = false;
    }
}
