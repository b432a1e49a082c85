namespace Lattix.Kelvra.Guilds;

/// <summary>Whether this launch has met maintenance. Once it has, the guild service works again only after a restart.</summary>
public enum SessionMaintenanceState
{
    NotInMaintenance = 0,
    InMaintenance = 1,
    ReadyForRestart = 2,
}
