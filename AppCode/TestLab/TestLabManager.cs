namespace PDLX.TestLab;

/// <summary>
/// The link to a test harness. The harness starts the game with <see cref="ScenarioArgument"/> and a number, waits for the
/// process to end, and reads <see cref="ResultsFileName"/> in the data folder.
/// </summary>
public sealed class TestLabManager(World world)
{
    public const string ScenarioArgument = "--scenario";
    public const string ResultsFileName = "scenarioResults.json";

    private const int NoScenario = -1;

    public int ScenarioNumber => int.TryParse(world.Platform.GetLaunchArgument(ScenarioArgument), out var number) ? number : NoScenario;

    public bool IsTestingScenario => ScenarioNumber > NoScenario;

    public void LogToResults(string text) => File.WriteAllText(Path.Combine(world.Platform.PersistentDataPath, ResultsFileName), text);

    public void NotifyHarnessTestIsComplete() => world.RequestQuit();
}
