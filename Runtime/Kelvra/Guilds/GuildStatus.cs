namespace Lattix.Kelvra.Guilds;

/// <summary>Which guild service answers. The names choose the implementations.</summary>
public enum GuildStatus
{
    Unknown = 0,
    Maintenance = 1,
    Cohortis = 2,
}
