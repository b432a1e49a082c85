namespace PDLX.Server.Guilds;

/// <summary>The schedule of the guild challenge: a new version begins every midnight, UTC.</summary>
public static class ChallengeClock
{
    public static int VersionAt(DateTime time) => (time - DateTime.UnixEpoch).Days;

    public static DateTime StartOf(int version) => DateTime.UnixEpoch.AddDays(version);
}
