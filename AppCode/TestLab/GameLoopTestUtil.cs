using Engine.Json;

namespace PDLX.TestLab;

/// <summary>Lets start-up and error handling adapt to an automated test run. Outside such a run, reporting does nothing.</summary>
public static class GameLoopTestUtil
{
    public static TestLabManager TestLabManager => new(World.Current);

    public static bool IsTestingScenario => TestLabManager.IsTestingScenario;

    public static int ScenarioNumber => TestLabManager.ScenarioNumber;

    public static bool IsScenario(int scenarioNumber) => ScenarioNumber == scenarioNumber;

    public static void CompleteScenarioWithPayload(string resultJson)
    {
        if (!IsTestingScenario)
            return;

        try
        {
            TestLabManager.LogToResults(resultJson);
            TestLabManager.NotifyHarnessTestIsComplete();
        }
        catch (Exception failure)
        {
            Log.E($"Could not complete the test scenario: {failure.Message}");
        }
    }

    public static void FailScenario(string? message) =>
        CompleteScenarioWithPayload(
            $$$"""{"summary":{"scenario":{{{ScenarioNumber}}},"result":"{{{EscapeJson(message)}}}"},"androidSession":{}}"""
        );

    /// <summary>The value as it stands between the quotes of a JSON string.</summary>
    public static string EscapeJson(string? value) => JsonText.Write(value ?? "")[1..^1];
}
