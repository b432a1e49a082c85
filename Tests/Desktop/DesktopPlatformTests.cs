/*
 * Checks DesktopPlatform's folders, machine facts and launch links, and which addresses WebAddress
 * lets through. The platform tests build it over a temporary home folder, deleted in a finally
 * block, and over NoScreen, which does nothing visible. The address test needs neither.
 */
using Engine.Platform;
using PDLX.Desktop.Machine;

namespace Tests.Desktop;

public class DesktopPlatformTests
{
    [Fact]
    public void Each_environment_has_folders_of_its_own_and_the_facts_are_there()
    {
        var home = Directory.CreateTempSubdirectory();
        try
        {
            var live = new DesktopPlatform(new NoScreen(), new HomeFolder("production", home.FullName), []);
            var test = new DesktopPlatform(new NoScreen(), new HomeFolder("test", home.FullName), []);

            string[] folders = [live.PersistentDataPath, live.TemporaryCachePath, test.PersistentDataPath, test.TemporaryCachePath];
            // Four is reached only if the paths all differ and all exist: a path shared by two
            // environments would leave three at most.
            Assert.Equal(4, folders.Distinct().Count(Directory.Exists));
            Assert.Equal("test", File.ReadAllText(Path.Combine(test.ShippedAssetsPath, "environment.txt")).Trim());
            // The third word of the text must parse as a version, so the form "name name 1.2.3"
            // would pass.
            Assert.True(Version.TryParse(live.OperatingSystem.Split(' ')[2], out _), live.OperatingSystem);
            Assert.NotEmpty(live.DeviceModel);
            // The lower bound leaves a second of tolerance between the two clocks.
            Assert.InRange(live.MillisecondsSinceBoot, Environment.TickCount64 - 1000, long.MaxValue);
        }
        finally
        {
            home.Delete(recursive: true);
        }
    }

    [Fact]
    public void A_link_that_is_opened_before_the_game_listens_waits_for_it()
    {
        var home = Directory.CreateTempSubdirectory();
        try
        {
            var platform = new DesktopPlatform(new NoScreen(), new HomeFolder("test", home.FullName), ["--link", "vkpdlx://codes?first"]);
            Assert.Equal("vkpdlx://codes?first", platform.LaunchLink);

            // Nothing listens yet, so the newer link takes the place of the one from the command
            // line.
            platform.ActivateLink("vkpdlx://codes?second");

            Assert.Equal("vkpdlx://codes?second", platform.LaunchLink);
        }
        finally
        {
            home.Delete(recursive: true);
        }
    }

    /// <summary>
    /// The first column is the input and the second what may be opened, null meaning refusal.
    /// Accepted addresses come back normalised: a space becomes %20, and an upper-case scheme is
    /// lowered and gains a final slash.
    /// </summary>
    [Theory]
    [InlineData("https://example.org/a b", "https://example.org/a%20b")]
    [InlineData("mailto:help@example.org", "mailto:help@example.org")]
    [InlineData("HTTP://example.org", "http://example.org/")]
    [InlineData("file:///etc/passwd", null)]
    [InlineData("/usr/bin/env", null)]
    [InlineData("javascript:alert(1)", null)]
    [InlineData("--help", null)]
    [InlineData("", null)]
    [InlineData(null, null)]
    public void Only_web_and_mail_addresses_are_opened(string? address, string? opened) => Assert.Equal(opened, WebAddress.Check(address));

    /// <summary>
    /// Info throws, so a test fails if the platform asks for the screen's facts; the other members
    /// are harmless.
    /// </summary>
    private sealed class NoScreen : IScreen
    {
        public ScreenInfo Info => throw new NotSupportedException();

        public string Clipboard { get; set; } = "";

        public void Resize(int width, int height) { }

        public void Minimize() { }

        public void BringToFront() { }

        public void ShowNotification(string title, string text) { }
    }
}
