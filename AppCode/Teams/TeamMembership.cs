using Lattix.Kelvra.Guilds;

namespace PDLX.Teams;

internal static class TeamMembership
{
    /// <summary>Only a signed-in answer counts: maintenance also clears the current team, while the player is still its member.</summary>
    public static bool IsKnownToHaveNoTeam(this IGuildService guilds) =>
        guilds is { GuildLoader.Loaded: true, Authenticated: true, GuildInstanceManager.CurrentGuild: null };
}
