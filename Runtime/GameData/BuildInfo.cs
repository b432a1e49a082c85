namespace Lattix.GameData;

/// <summary>The facts of the running build. Empty until the game has supplied them.</summary>
public static class BuildInfo
{
    public static string? ApplicationName { get; private set; }

    public static AppStore Store { get; private set; }

    public static string? AppleID { get; private set; }

    public static int BuildNumber { get; private set; }

    public static string? BuildName { get; private set; }

    public static DateTime BuildDate { get; private set; }

    public static string? BuildComputer { get; private set; }

    public static string? Commit { get; private set; }

    public static string? Branch { get; private set; }

    public static void Initialize(IBuildInfoSource buildInfoSource)
    {
        ApplicationName = buildInfoSource.ApplicationName;
        Store = buildInfoSource.Store;
        AppleID = buildInfoSource.AppleID;
        BuildNumber = buildInfoSource.BuildNumber;
        BuildName = buildInfoSource.BuildName;
        BuildDate = buildInfoSource.BuildDate;
        BuildComputer = buildInfoSource.BuildComputer;
        Commit = buildInfoSource.Commit;
        Branch = buildInfoSource.Branch;
    }

    internal static void Reset()
    {
        ApplicationName = null;
        Store = default;
        AppleID = null;
        BuildNumber = 0;
        BuildName = null;
        BuildDate = default;
        BuildComputer = null;
        Commit = null;
        Branch = null;
    }
}
