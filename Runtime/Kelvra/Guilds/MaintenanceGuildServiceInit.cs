/*
 * Turns logins away: while CanAuthenticate is false, GuildService.TryAuthenticateAsync clears the
 * login info and returns without a request, so the other members do nothing.
 */
using Lattix.Kelvra.Guilds.Api;

namespace Lattix.Kelvra.Guilds;

/// <summary>Allows no login.</summary>
public sealed class MaintenanceGuildServiceInit : ICohortisGuildServiceInit
{
    public bool CanAuthenticate => false;

    public bool CanCreateProfile => false;

    public bool Authenticated => false;

    public PlayerInfoRequest? CreateNewUser() => null;

    public void SetPlayerName(string name) { }

    public void FinishAuthentication() { }

    public void AuthenticationFailed(int code, string error) { }
}
