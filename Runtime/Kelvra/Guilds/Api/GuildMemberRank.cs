namespace Lattix.Kelvra.Guilds.Api;

/// <summary>In ascending order of rights. The names travel to the service.</summary>
public enum GuildMemberRank
{
    Member = 0,
    MVP = 1,
    Admin = 2,
    Owner = 3,
}
