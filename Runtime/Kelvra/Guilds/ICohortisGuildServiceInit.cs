using Lattix.Kelvra.Guilds.Api;

namespace Lattix.Kelvra.Guilds;

/// <summary>The game's part in the login to the guild service.</summary>
public interface ICohortisGuildServiceInit
{
    bool CanAuthenticate { get; }

    bool CanCreateProfile { get; }

    bool Authenticated { get; }

    /// <summary>The profile for a player whom the service does not know yet.</summary>
    PlayerInfoRequest? CreateNewUser();

    /// <summary>Receives the player's name as the service has stored it.</summary>
    void SetPlayerName(string name);

    void FinishAuthentication();

    void AuthenticationFailed(int code, string error);
}
