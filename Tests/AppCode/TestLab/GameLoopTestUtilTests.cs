/*
 * Tests the automated scenarios that launch arguments select: they run on a save of their own, and
 * a failure ends them with a result file. Without the arguments, the player's save is in use and a
 * reported failure does nothing.
 */
using Engine.Json;
using PDLX.Ladder;
using PDLX.TestLab;
using Tests.Play;

namespace Tests.AppCode.TestLab;

public class GameLoopTestUtilTests
{
    [Fact]
    public void A_scenario_neither_sees_nor_changes_the_players_save_game()
    {
        using var game = HeadlessGame.StartLicensed();

        game.Device.LaunchArguments = [TestLabManager.ScenarioArgument, $"{GameLoopPerfAutomation.FirstRacePerfScenario}"];
        game.Restart();
        // The player's license is complete, so 0 means that the scenario started from a fresh
        // save.
        Assert.Equal(0, game.Data.License.CompletedEventCount);

        game.Device.LaunchArguments = [];
        game.Restart();
        Assert.True(game.Resolve<LicenseManager>().IsLicenseComplete);
    }

    [Fact]
    public void A_failure_is_reported_as_valid_JSON_and_only_in_a_scenario()
    {
        using var test = new TestWorld();
        // Quotes, a backslash and a line break would make the file invalid if they were written
        // without escapes.
        const string message = "a \"quote\", a \\ and\na second line";
        GameLoopTestUtil.FailScenario(message);
        Assert.False(test.World.IsQuitRequested);

        test.Device.LaunchArguments = [TestLabManager.ScenarioArgument, "1"];
        GameLoopTestUtil.FailScenario(message);

        var results = JsonText.TryParseMap(File.ReadAllText(Path.Combine(test.Device.PersistentDataPath, TestLabManager.ResultsFileName)))!;
        // Reading the message back unchanged proves the escaping, and whole numbers are parsed as
        // long, hence 1L.
        Assert.Equal([1L, message], ((JsonMap)results["summary"]!).Values);
        Assert.True(test.World.IsQuitRequested);
    }
}
