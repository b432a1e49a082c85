namespace Lattix.GameData;

/// <summary>The facts of the running build. Empty until the game has supplied them.</summary>
public static class BuildInfo
{
    public static string? ApplicationName => Source?.ApplicationName;

    public static AppStore Store => Source?.Store ?? default;

    public static string? AppleID => Source?.AppleID;

    public static int BuildNumber => Source?.BuildNumber ?? default;

    public static string? BuildName => Source?.BuildName;

    public static DateTime BuildDate => Source?.BuildDate ?? default;

    public static string? BuildComputer => Source?.BuildComputer;

    public static string? Commit => Source?.Commit;

    public static string? Branch => Source?.Branch;

    private static IBuildInfoSource? Source => World.State<State>().Source;

    /// <summary>Reads each fact of the source once.</summary>
    public static void Initialize(IBuildInfoSource buildInfoSource) =>
        World.State<State>().Source = new Facts(
            buildInfoSource.ApplicationName,
            buildInfoSource.Store,
            buildInfoSource.AppleID,
            buildInfoSource.BuildNumber,
            buildInfoSource.BuildName,
            buildInfoSource.BuildDate,
            buildInfoSource.BuildComputer,
            buildInfoSource.Commit,
            buildInfoSource.Branch
        );

    private sealed class State
    {
        public IBuildInfoSource? Source { get; set; }
    }

    private sealed record Facts(
        string ApplicationName,
        AppStore Store,
        string AppleID,
        int BuildNumber,
        string BuildName,
        DateTime BuildDate,
        string BuildComputer,
        string Commit,
        string Branch
    ) : IBuildInfoSource;
}
