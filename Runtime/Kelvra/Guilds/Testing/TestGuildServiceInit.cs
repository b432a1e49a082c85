/*
 * Decides for tests whether login and profile creation are allowed, and reports the result of a
 * login to their callbacks. Permissions and callbacks sit in one State object behind the static
 * properties, so they can be set before an instance exists. Authenticated and PlayerName belong to
 * the single instance.
 */
using Lattix.Kelvra.Guilds.Api;

namespace Lattix.Kelvra.Guilds.Testing;

/// <summary>Allows what a test says, and tells it how the login has ended. The settings are shared by all instances.</summary>
public sealed class TestGuildServiceInit : ICohortisGuildServiceInit
{
    public static Action? AuthenticationSuccess
    {
        get => Current.AuthenticationSuccess;
        set => Current.AuthenticationSuccess = value;
    }

    public static Action<CohortisGuildAPIException>? AuthenticationFailure
    {
        get => Current.AuthenticationFailure;
        set => Current.AuthenticationFailure = value;
    }

    public static bool CanAuthenticateTestFlag
    {
        get => Current.CanAuthenticate;
        set => Current.CanAuthenticate = value;
    }

    public static bool CanCreateProfileTestFlag
    {
        get => Current.CanCreateProfile;
        set => Current.CanCreateProfile = value;
    }

    public bool CanAuthenticate => CanAuthenticateTestFlag;

    public bool CanCreateProfile => CanCreateProfileTestFlag;

    public bool Authenticated { get; private set; }

    public string? PlayerName { get; set; }

    /// <summary>
    /// Looked up at each access instead of being kept in a static field, so the properties follow
    /// whatever World.State holds at that time.
    /// </summary>
    private static State Current => World.State<State>();

    public PlayerInfoRequest CreateNewUser() => new();

    public void SetPlayerName(string name) => PlayerName = name;

    public void FinishAuthentication()
    {
        // Set before the callback runs, so that the callback already sees the new value.
        Authenticated = true;
        AuthenticationSuccess?.Invoke();
    }

    public void AuthenticationFailed(int code, string error)
    {
        Authenticated = false;
        // The exception takes the message first and the code second, the reverse of this method's
        // parameters.
        AuthenticationFailure?.Invoke(new CohortisGuildAPIException(error, code));
    }

    private sealed class State
    {
        public Action? AuthenticationSuccess { get; set; }

        public Action<CohortisGuildAPIException>? AuthenticationFailure { get; set; }

        /// <summary>
        /// False by default, like CanCreateProfile, so a test must grant each permission it needs.
        /// </summary>
        public bool CanAuthenticate { get; set; }

        public bool CanCreateProfile { get; set; }
    }
}
