using System.Globalization;
using System.Reflection;
using Lattix.GameData;

namespace PDLX.Startup;

/// <summary>The facts that the build has stamped into the program.</summary>
public sealed class BuildInfoSource : IBuildInfoSource
{
    private static readonly Assembly Program = typeof(BuildInfoSource).Assembly;

    public string ApplicationName => "pdlx";

    public AppStore Store => AppStore.Google;

    /// <summary>The game is not in Apple's store.</summary>
    public string AppleID => "";

    public int BuildNumber => int.Parse(Read(nameof(BuildNumber)), CultureInfo.InvariantCulture);

    public string BuildName => "google";

    public DateTime BuildDate => DateTime.Parse(Read(nameof(BuildDate)), CultureInfo.InvariantCulture);

    public string BuildComputer => Read(nameof(BuildComputer));

    /// <summary>The commit ID, which a Release build appends to the version number. Other builds have none.</summary>
    public string Commit =>
        Program.GetCustomAttribute<AssemblyInformationalVersionAttribute>()!.InformationalVersion.Split('+').ElementAtOrDefault(1) ?? "";

    public string Branch => Read(nameof(Branch));

    public static void Initialize() => BuildInfo.Initialize(new BuildInfoSource());

    private static string Read(string key) =>
        Program.GetCustomAttributes<AssemblyMetadataAttribute>().First(fact => fact.Key == key).Value ?? "";
}
