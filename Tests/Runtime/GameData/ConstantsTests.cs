/*
 * Tests how GameplayConfigurationConstantsManager keeps gameplay constants in numbered slots and
 * how GameTime uses them. The preference under SlotKey names the active slot; Create makes a new
 * manager and initializes it, as a game start would. Tests write a slot through SaveFile or
 * straight to disk, set that preference and then look at what Create returns.
 */
using Engine.Platform;
using Engine.Preferences;
using Lattix.GameData;
using Lattix.Util.Time;

namespace Tests.Runtime.GameData;

public sealed class ConstantsTests
{
    private const string SlotKey = GameplayConfigurationConstantsManager.PlayerPrefsSaveSlotKey;

    [Fact]
    public void The_game_clock_follows_the_constants()
    {
        using var test = new TestWorld();
        var manager = new GameplayConfigurationConstantsManager();
        GameTime.RegisterGameplayConfigurationConstantsManager(manager);
        var today = World.Time.GetUtcNow().UtcDateTime.Date;
        Assert.Equal(today, GameTime.Now.Date);

        manager.Constants.UseLocalTime = true;
        // 86,400 seconds are one day, so the game clock must lie about 24 hours ahead. The range
        // leaves six minutes on either side, and DefaultTimeSource still gives today because the
        // offset is not applied there.
        manager.Constants.LocalTimeSecondsOffset = 86_400;

        Assert.True(GameTime.UsingDeviceTime);
        Assert.InRange(GameTime.Now, World.Time.GetUtcNow().UtcDateTime.AddHours(23.9), World.Time.GetUtcNow().UtcDateTime.AddHours(24.1));
        Assert.Equal(today, new DefaultTimeSource().BestGuessCurrentDateTime.Date);
    }

    /// <summary>
    /// Both worlds share one device and one set of preferences, which is what outlives a restart.
    /// </summary>
    [Fact]
    public void Constants_survive_a_restart_only_in_an_active_slot()
    {
        using var device = new HeadlessPlatform();
        var preferences = new PreferenceStore();
        using (new TestWorld(device, preferences))
        {
            var constants = Create();
            constants.GripFactor = 2.5f;
            constants.OverrideReachability = Reachability.NotReachable;
            constants.LeaderboardRefreshIntervalOverride = TimeSpan.FromSeconds(3);
            // Here -1 means the active slot. With none chosen the call still returns true, but
            // slot 2 has no file until the preference names it.
            Assert.True(manager!.SaveFile(-1));
            Assert.False(GameplayConfigurationConstantsManager.GetSaveFileExists(2));

            preferences.Set(SlotKey, 2);
            Assert.True(manager.SaveFile(-1));
        }

        using (new TestWorld(device, preferences))
        {
            var constants = Create();
            Assert.Equal(2.5f, constants.GripFactor);
            Assert.Equal(Reachability.NotReachable, constants.OverrideReachability);
            Assert.Equal(TimeSpan.FromSeconds(3), constants.LeaderboardRefreshIntervalOverride);
            // Without the preference the file in slot 2 is no longer looked at, so the default of
            // 1 returns instead of 2.5.
            preferences.Delete(SlotKey);
            Assert.Equal(1f, Create().GripFactor);
        }
    }

    /// <summary>
    /// Covers text that is no JSON, an existing class that holds no constants, and the interface,
    /// of which no instance can be made.
    /// </summary>
    [Theory]
    [InlineData("garbage")]
    [InlineData("""{"class":"System.IO.FileInfo","values":{}}""")]
    [InlineData("""{"class":"Lattix.GameData.IConstants","values":{}}""")]
    public void A_file_that_holds_no_constants_gives_the_defaults(string content)
    {
        using var test = new TestWorld();
        test.ExpectError("");
        File.WriteAllText(Path.Combine(test.Device.PersistentDataPath, "GameplayConfigurationConstants0"), content);
        test.World.Preferences.Set(SlotKey, 0);

        Assert.Equal(1f, Create().GripFactor);
        Assert.NotEmpty(test.LogLines);
        Assert.True(GameplayConfigurationConstantsManager.DeleteFile(0));
        // Deleting a slot that is already gone counts as success too.
        Assert.True(GameplayConfigurationConstantsManager.DeleteFile(0));
    }

    /// <summary>
    /// The slot is written by a manager that was not initialized with GameConstants. Although
    /// GameConstants inherits TestATT, the saved true is not carried over to it.
    /// </summary>
    [Fact]
    public void Constants_of_another_class_give_the_defaults_of_the_present_one()
    {
        using var test = new TestWorld();
        var other = new GameplayConfigurationConstantsManager();
        other.Constants.TestATT = true;
        other.SaveFile(0);
        test.World.Preferences.Set(SlotKey, 0);

        Assert.False(Create().TestATT);
    }

    private GameplayConfigurationConstantsManager? manager;

    /// <summary>
    /// Replaces the manager field as well, so a test that saves afterwards uses the manager behind
    /// the constants it has just received.
    /// </summary>
    private GameConstants Create()
    {
        manager = new GameplayConfigurationConstantsManager();
        return manager.Initialize<GameConstants>();
    }

    private sealed class GameConstants : DefaultGameplayConfigurationConstants
    {
        public float GripFactor { get; set; } = 1f;
    }
}
