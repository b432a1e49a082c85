namespace Lattix.Startup;

/// <summary>How much a run shows of its inside.</summary>
public enum TestLevelType
{
    None = 0,
    Simple = 1,
    Full = 2,
}

/// <summary>Which services this build talks to, as the shipped file "environment.txt" says.</summary>
public static class TestEnvironment
{
    public const string ExtTestEnvironmentName = "exttest";
    public const string StagingEnvironmentName = "staging";
    public const string NormalTestEnvironmentName = "test";
    public const string DevelopmentEnvironmentName = "dev";
    public const string ProductionEnvironmentName = "production";

    public static TestLevelType TestLevel { get; set; }

    /// <summary>The environment's name; empty means production.</summary>
    public static string FetchEnvironmentString()
    {
        var path = Path.Combine(World.Current.Platform.ShippedAssetsPath, "environment.txt");
        return File.Exists(path) ? File.ReadAllText(path).Trim() : "";
    }

    public static char FetchEnvironmentStringChar()
    {
        var name = FetchEnvironmentString();
        return char.ToUpperInvariant((name.Length > 0 ? name : ProductionEnvironmentName)[0]);
    }
}
