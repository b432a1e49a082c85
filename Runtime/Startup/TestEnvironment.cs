using Lattix.DesignConsole;
using Lattix.Util.Device;
using Lattix.Util.VKS;

namespace Lattix.Startup;

/// <summary>Which developer features a run offers.</summary>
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

    /// <summary>Raised once, when the test level has been determined.</summary>
    public static event Action? Initialized
    {
        add => Current.Initialized += value;
        remove => Current.Initialized -= value;
    }

    public static TestLevelType TestLevel
    {
        get => Current.TestLevel;
        set => Current.TestLevel = value;
    }

    private static State Current => World.State<State>();

    /// <summary>Chooses the level, and tells the script language the environment's name.</summary>
    /// <param name="consoleToggler">Is switched on at any test level.</param>
    public static void Initialize(DesignConsoleToggler? consoleToggler = null)
    {
        var name = FetchEnvironmentString();
        EvaluatorVariables.Instance.SetContextValue("$environment", name);
        TestLevel = name switch
        {
            ExtTestEnvironmentName => TestLevelType.Simple,
            _ when TestDevice.IsTestDevice() => TestLevelType.Full,
            NormalTestEnvironmentName or StagingEnvironmentName => TestLevelType.Simple,
            _ => TestLevelType.None,
        };
        if (TestLevel != TestLevelType.None)
        {
            Log.D($"Initializing {TestLevel.ToString().ToLowerInvariant()} test environment. environment: \"{name}\"");
            consoleToggler?.SetDesignConsoleEnabled(true, evenIfNotTestDevice: true);
        }

        Current.IsInitialized = true;
        Current.Initialized?.Invoke();
    }

    /// <summary>Runs the action at once, or as soon as the test level has been determined.</summary>
    public static void RunOnInitialized(Action? action)
    {
        if (Current.IsInitialized)
            action?.Invoke();
        else
            Initialized += action;
    }

    /// <summary>The environment's name; empty means production.</summary>
    public static string FetchEnvironmentString() => FetchEnvironmentString(World.Current.Platform.ShippedAssetsPath);

    /// <inheritdoc cref="FetchEnvironmentString()"/>
    public static string FetchEnvironmentString(string folder)
    {
        var path = Path.Combine(folder, "environment.txt");
        return File.Exists(path) ? File.ReadAllText(path).Trim() : "";
    }

    public static char FetchEnvironmentStringChar()
    {
        var name = FetchEnvironmentString();
        return char.ToUpperInvariant((name.Length > 0 ? name : ProductionEnvironmentName)[0]);
    }

    private sealed class State
    {
        public Action? Initialized { get; set; }

        public bool IsInitialized { get; set; }

        public TestLevelType TestLevel { get; set; }
    }
}
