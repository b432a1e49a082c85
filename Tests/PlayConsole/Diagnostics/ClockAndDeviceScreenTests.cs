/*
 * Works through the console's clock, graphics, file and log screens, comparing what they show with
 * the game clock, the quality settings and the disk. Each test gets its own licensed game, which
 * Dispose shuts down. Time is driven by the test, so offsets can be measured against the test
 * clock and a thirty-second recording needs no real waiting.
 */
using System.Diagnostics;
using System.IO.Compression;
using Engine.Rendering;
using Engine.Text;
using Lattix.DesignConsole.Screens.Files;
using Lattix.GameData;
using Lattix.Util.Encodings;
using Lattix.Util.Time;
using PDLX.StateMachine.Game;

namespace Tests.Play.DesignConsole.Diagnostics;

public sealed class ClockAndDeviceScreenTests : IDisposable
{
    private readonly HeadlessGame game = HeadlessGame.StartLicensed();

    /// <summary>
    /// How far the game's clock runs ahead of the test's own clock, both in UTC.
    /// </summary>
    private TimeSpan Lead => GameTime.Now - game.Test.Clock.GetUtcNow().UtcDateTime;

    public void Dispose() => game.Dispose();

    [Fact]
    public void The_offset_moves_the_game_clock_once_it_follows_the_device()
    {
        // The day is added while the game does not yet follow the device, so the offset is stored
        // without effect until the next button is pressed.
        var console = game.OpenConsole("Time", "Add 1 Day (Hour * 24)");
        Assert.Equal(0.0, Lead.TotalDays, 0.001);

        console.Press("Use Local Device Time");
        Assert.Equal(1.0, Lead.TotalDays);

        // Ninety minutes make a custom step of 01:30:00, and one day less that step leaves
        // 22:30:00.
        console.Press("Edit _customTime").Type("Minutes", "90").Window.PopScreen();
        console.Press("Subtract 1 _customTime (01:30:00)");
        Assert.Equal("22:30:00", console.Read("Current time offset"));

        console.Press("Set to 11:59:30 PM");
        // 23:59:30 is thirty seconds short of 86400, which gives 86370.
        Assert.Equal(86370.0, GameTime.Now.TimeOfDay.TotalSeconds, 0.1);
    }

    /// <summary>
    /// Both large values exceed what a DateTime can hold and end in a limiting year, 9000 or 1970.
    /// NaN fails every comparison, so a plain range check would let it through; here the clock
    /// simply stays in 2027.
    /// </summary>
    [Theory]
    [InlineData(1e300, 9000)]
    [InlineData(-1e300, 1970)]
    [InlineData(double.NaN, 2027)]
    public void A_stored_offset_cannot_take_the_clock_out_of_the_calendar(double seconds, int year)
    {
        var manager = game.Resolve<GameplayConfigurationConstantsManager>();
        manager.Constants.UseLocalTime = true;
        manager.Constants.LocalTimeSecondsOffset = seconds;
        manager.SaveFile(1);
        // The preference names the slot that was just written, so the restart loads the extreme
        // offset as a stored one.
        game.Preferences.Set(GameplayConfigurationConstantsManager.PlayerPrefsSaveSlotKey, 1);

        game.Restart(closedFor: TimeSpan.FromMinutes(1));

        game.WaitFor<MainMenuState>();
        Assert.Equal(year, GameTime.Now.Year);
    }

    [Fact]
    public void Custom_quality_settings_change_only_when_they_are_moved()
    {
        var quality = game.Test.World.Rendering.Quality;
        var console = game.OpenConsole("Graphics", QualityLevels.Custom);
        // Choosing Custom starts from the values of the current level, so nothing changes until a
        // control is used.
        Assert.Equal(QualityLevels.All[quality.LevelIndex], quality.Current);

        console.Press("8X", "four", "TwoBones").Slide("Cascade 4 Split 2", 0.5f);

        Assert.Equal(
            (8, 4, SkinWeights.TwoBones),
            (quality.Current.AntiAliasing, quality.Current.ShadowCascades, quality.Current.SkinWeights)
        );
        // Only the second split was moved, and the other two keep their values.
        Assert.Equal(new Vector3(0.07f, 0.5f, 0.47f), quality.Current.ShadowCascade4Split);
    }

    [Fact]
    public void A_timed_recording_starts_over_when_begun_again_and_stops_by_itself()
    {
        // Forty seconds pass in all before the first check, but only 20 since the second start, so
        // a recording that had not begun anew would already be finished. Eleven more make 31, just
        // past the thirty.
        var console = game.OpenConsole("Graphics", "Set Predetermined Time Of 30 Seconds", "Begin Rolling FPS Recording");
        RunSlowFrames(seconds: 20);
        console.Press("Begin Rolling FPS Recording");
        RunSlowFrames(seconds: 20);
        Assert.False(console.Shows("frames counted"));

        RunSlowFrames(seconds: 11);

        Assert.True(console.Shows("frames counted"));
        Assert.Null(game.Test.World.Scenes.FindObject("Rolling Frame Rate Recorder"));

        void RunSlowFrames(int seconds)
        {
            // Four frames of a quarter second make up each second.
            for (var frame = 0; frame < 4 * seconds; frame++)
                game.Test.RunFrame(0.25);
        }
    }

    [Fact]
    public void A_file_can_be_written_read_copied_and_deleted()
    {
        // The entry shows the size in bytes, and the text "Hello, file!" is 12 bytes long.
        const string Entry = "     <b>testFile</b> - 12b";
        var console = game.OpenConsole("Files", "Test Write Access (AppUtils)", "Browse Persistent Data", Entry, "View File");
        Assert.True(console.Shows("Hello, file!"));
        console.Window.PopScreen();

        console.Press("Copy Base64 File to Clipboard", "Delete File", "Delete");

        Assert.Equal("Hello, file!"u8, Convert.FromBase64String(game.Device.Clipboard));
        Assert.False(File.Exists(Path.Combine(game.Device.PersistentDataPath, "testFile")));
        Assert.Contains("..", console.Buttons);
        Assert.DoesNotContain(Entry, console.Buttons);
        console.Window.PopScreen();
        Assert.IsType<DesignConsoleFilesScreen>(console.Screen);
    }

    [Fact]
    public void The_preferences_can_be_browsed_and_a_pipe_is_shown_as_an_empty_file()
    {
        var pipe = Path.Combine(game.Device.PersistentDataPath, "pipe");
        // Opening a pipe for reading blocks until something writes to it, so a screen that tried
        // would hang the test. Windows has no mkfifo, and an empty file stands in there.
        if (!OperatingSystem.IsWindows())
            Process.Start("mkfifo", pipe).WaitForExit();
        else
            File.WriteAllBytes(pipe, []);

        var console = game.OpenConsole("Files", "Browse Preferences", "     <b>pipe</b> - 0b", "Log Base64 File", "View File");

        Assert.Equal("pipe", console.Screen.WindowTitle.TrimStart(Path.DirectorySeparatorChar));
    }

    [Fact]
    public void Archives_are_shown_and_a_broken_one_opens_nothing()
    {
        var folder = Directory.CreateDirectory(Path.Combine(game.Device.PersistentDataPath, "archives")).FullName;
        File.WriteAllBytes(Path.Combine(folder, "log.gz"), GZipUtil.Compress([.. "<b>Low on oil"u8]));
        File.WriteAllText(Path.Combine(folder, "broken.gz"), "This is not compressed.");
        using (var zip = ZipFile.Open(Path.Combine(folder, "cars.zip"), ZipArchiveMode.Create))
            zip.CreateEntry("street/Coldsnap.json");
        var console = game.OpenConsole("Files", "Browse Persistent Data", "archives");
        ConsoleDriver View(string name) =>
            console.Press(console.Buttons.Single(title => title.Contains(name, StringComparison.Ordinal)), "View Compressed File Contents");

        // Tags inside a logged text must be shown as text, so the expected string is the escaped
        // one.
        Assert.Contains(Markup.Escape("<b>Low on oil"), View("log.gz").Texts);
        console.Press("Back", "Back");
        Assert.Contains("Coldsnap.json", View("cars.zip").Texts);
        console.Press("Back", "Back");
        game.Test.ExpectError(nameof(InvalidDataException));
        // The button is still there because the failed view leaves the file's own screen in place.
        Assert.Contains("Delete File", View("broken.gz").Buttons);
    }

    [Fact]
    public void Captured_lines_are_listed_once_each_and_the_capture_outlasts_a_restart()
    {
        // Starting the capture three times and then restarting must not register it more than
        // once: two warnings have to read as repeated 2 times, not as a multiple of that.
        game.OpenConsole("Logging", "Read Logs Here", "Read Logs Here", "Read Logs Here").Close();
        game.Restart();
        var console = game.OpenConsole("Logging").Type("Filter", "OIL");

        EngineLog.Warning("Low on oil");
        EngineLog.Warning("Low on oil");
        game.Test.AdvanceFrames(1);

        Assert.True(console.Shows("Last message repeated 2 times"));
        Assert.False(console.Press("Clear Logs").Shows("Low on oil"));
    }
}
