using Engine.Platform;
using Engine.Preferences;
using Lattix.Startup;
using Lattix.Util.Device;
using Lattix.Util.Encodings;

namespace Tests.Runtime.Util.Device;

public sealed class TestDeviceTests
{
    [Theory]
    [InlineData("wrong", false)]
    [InlineData("let me see", true)]
    public void The_access_code_makes_a_test_device_for_good(string code, bool isTestDevice)
    {
        using var device = new HeadlessPlatform { LaunchArguments = [TestDevice.AccessCodeArgument, code] };
        device.ShippedAssetsPath = device.PersistentDataPath;
        File.WriteAllText(
            Path.Combine(device.ShippedAssetsPath, DeploymentSettings.FileName),
            $$"""{ "testDevice": { "accessCodeDigest": "{{HashUtil.CalculateMd5Hash("let me see")}}" } }"""
        );
        var preferences = new PreferenceStore();

        using (new TestWorld(device, preferences))
            Assert.Equal(isTestDevice, TestDevice.IsTestDevice());
        device.LaunchArguments = [];
        using (new TestWorld(device, preferences))
            Assert.Equal(isTestDevice, TestDevice.IsTestDevice());
    }
}
