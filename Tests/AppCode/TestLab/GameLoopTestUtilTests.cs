using Engine.Json;
using PDLX.TestLab;

namespace Tests.AppCode.TestLab;

public class GameLoopTestUtilTests
{
    [Fact]
    public void A_failure_is_reported_as_valid_JSON_and_only_in_a_scenario()
    {
        using var test = new TestWorld();
        const string message = "a \"quote\", a \\ and\na second line";
        GameLoopTestUtil.FailScenario(message);
        Assert.False(test.World.IsQuitRequested);

        test.Device.LaunchArguments = [TestLabManager.ScenarioArgument, "1"];
        GameLoopTestUtil.FailScenario(message);

        var results = JsonText.TryParseMap(File.ReadAllText(Path.Combine(test.Device.PersistentDataPath, TestLabManager.ResultsFileName)))!;
        Assert.Equal([1L, message], ((JsonMap)results["summary"]!).Values);
        Assert.True(test.World.IsQuitRequested);
    }
}
