/*
 * Runs the environment start on a written environment.txt and a stored device flag, and checks the
 * name, letter and test level that come out. The file's text is trimmed, the letter is the name's
 * first in upper case, and a missing file gives an empty name with 'P'.
 */
using Lattix.Startup;
using Lattix.Util.VKS;

namespace Tests.Runtime.Startup;

public class EnvironmentTests
{
    [Theory]
    [InlineData(null, false, "", 'P', TestLevelType.None)]
    [InlineData("production", false, "production", 'P', TestLevelType.None)]
    [InlineData("production", true, "production", 'P', TestLevelType.Full)]
    [InlineData("dev", false, "dev", 'D', TestLevelType.None)]
    [InlineData("test\n", false, "test", 'T', TestLevelType.Simple)]
    [InlineData(" staging ", true, "staging", 'S', TestLevelType.Full)]
    [InlineData("exttest", true, "exttest", 'E', TestLevelType.Simple)]
    public void File_and_device_decide_how_much_a_run_shows(string? file, bool isTestDevice, string name, char letter, TestLevelType level)
    {
        using var test = new TestWorld();
        // Points the shipped assets at the writable data folder, so that the file written below is
        // the one Initialize reads.
        test.Device.ShippedAssetsPath = test.Device.PersistentDataPath;
        test.World.Preferences.Set("isATestDevice", isTestDevice ? 1 : 0);
        if (file is not null)
            File.WriteAllText(Path.Combine(test.Device.ShippedAssetsPath, "environment.txt"), file);
        var levels = new List<TestLevelType>();

        // Has to wait for Initialize, while the same call after it runs at once; both must see the
        // final level, hence two equal entries.
        TestEnvironment.RunOnInitialized(() => levels.Add(TestEnvironment.TestLevel));
        TestEnvironment.Initialize();
        TestEnvironment.RunOnInitialized(() => levels.Add(TestEnvironment.TestLevel));

        Assert.Equal([level, level], levels);
        Assert.Equal(new TestEnvironmentInstance(name, letter), new TestEnvironmentInstance());
        Assert.Equal(name, EvaluatorVariables.Instance.GetContextValue<string>("$environment"));
    }
}
