/*
 * Checks how VornickIDsDataSource stores IDs, reloads them and rejects stored data it can't use.
 * Start builds and initializes a new store in the current TestWorld, and the assertions read the
 * values back through the static VornickIDs. A restart is played by disposing one world and
 * opening another on the same device and preferences.
 */
using Engine.Platform;
using Engine.Preferences;
using Lattix.IDs;
using Lattix.Startup;
using Lattix.Util.Threading;

namespace Tests.Runtime.IDs;

public sealed class VornickIDsTests
{
    [Fact]
    public void Ids_survive_a_restart_but_not_a_move_to_another_device()
    {
        // Declared outside the worlds because both must outlive the first one for the second to
        // find the saved IDs.
        using var device = new HeadlessPlatform();
        var preferences = new PreferenceStore();
        using (var test = new TestWorld(device, preferences))
        {
            var store = Start();
            var changes = 0;
            Action count = () => changes++;
            store.RegisterIDChangeListener(VornickIDType.VornickDeviceID, count);
            // Registering the same delegate twice still gives one call per change. Setting "d1"
            // again is no change, and UserKey has no listener here, so the count ends at 1.
            store.RegisterIDChangeListener(VornickIDType.VornickDeviceID, count);

            store[VornickIDType.VornickDeviceID] = "d1";
            store[VornickIDType.VornickDeviceID] = "d1";
            store[VornickIDType.UserKey] = "u1";
            // An empty string removes the ID, so HasID turns false.
            store[VornickIDType.UserKey] = "";
            Assert.Equal((1, "d1", false), (changes, VornickIDs.VornickDeviceID, store.HasID(VornickIDType.UserKey)));
            test.AdvanceFrames(2);
        }

        using (new TestWorld(device, preferences))
        {
            Start();
            Assert.Equal(("d1", ""), (VornickIDs.VornickDeviceID, VornickIDs.UserKey));
        }

        // Changing the device's own ID makes the saved IDs look copied from elsewhere, and they
        // are dropped with an error.
        File.WriteAllText(Path.Combine(device.PersistentDataPath, "device-id.txt"), "another device");
        using var other = new TestWorld(device);
        other.ExpectError("does not match");
        Start();
        Assert.Equal("", VornickIDs.VornickDeviceID);
    }

    [Theory]
    [InlineData("""{"version":2,"VornickDeviceID":"d"}""", true)]
    [InlineData("damaged", false)]
    public void A_file_that_cannot_be_used_is_left_out(string content, bool isKept)
    {
        using var test = new TestWorld();
        test.ExpectError("");
        var folder = Directory.CreateDirectory(Path.Combine(test.Device.PersistentDataPath, "production"));
        var path = Path.Combine(folder.FullName, "VornickIds.json");
        File.WriteAllText(path, content);

        Start();

        Assert.Equal("", VornickIDs.VornickDeviceID);
        // Both files yield no ID, but the one with version 2 stays on disk while the damaged one
        // is deleted.
        Assert.Equal(isKept, File.Exists(path));
    }

    private static VornickIDsDataSource Start()
    {
        var store = new VornickIDsDataSource(new TestEnvironmentInstance("", 'P'), ThreadingUtil.Instance);
        store.Initialize();
        return store;
    }
}
