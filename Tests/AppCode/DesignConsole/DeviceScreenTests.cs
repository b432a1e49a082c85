/*
 * Checks two screens of the design console by the text and buttons they show: the performance
 * score worked out from the device's hardware, and the list of speech voices. The first runs in a
 * bare TestWorld, the second in a launched headless game.
 */
using Engine.Platform;
using PDLX.DesignConsole.Picture;
using Tests.AppCode.Services;
using Tests.Play;
using Tests.Play.DesignConsole;

namespace Tests.AppCode.DesignConsole;

public sealed class DeviceScreenTests
{
    [Theory]
    [InlineData(900, 2, 1024, "0.000")]
    [InlineData(2100, 8, 2048, "0.438")]
    [InlineData(5000, 16, 32768, "1.000")]
    public void The_score_follows_the_hardware(int megahertz, int cores, int megabytes, string score)
    {
        using var test = new TestWorld();
        test.Device.Hardware = new HardwareInfo(megahertz, cores, megabytes);

        var console = ConsoleDriver.Show(test, new DesignConsoleDevicePerformanceScreen());

        Assert.True(console.Shows($"<b>Score</b>:     {score}"));
        Assert.True(console.Shows("<b>Family</b>:    unrecognized"));
    }

    [Fact]
    public void Voices_are_listed_with_English_first_and_greet_when_chosen()
    {
        using var voices = new FakeVoices("de-DE", "en-GB", "en-US-b", "da-DK", "eng-USA", "en-US-a");
        using var game = HeadlessGame.Create(game =>
        {
            game.Device.SpeechEngine = started =>
            {
                // The engine reports that it has started before the caller holds the returned
                // voices, so the game must cope with that order.
                started(true);
                return voices;
            };
            game.LaunchLicensed();
        });

        var console = game.OpenConsole("Speech");
        // American voices lead, eng-USA among them, then other English, then the rest by name. The
        // last two buttons are left out of the comparison.
        Assert.Equal(["Speak", "en-US-a", "en-US-a", "en-US-b", "eng-USA", "en-GB", "da-DK", "de-DE"], console.Buttons.SkipLast(2));

        console.Press("en-GB", "Speak");
        // Choosing the voice speaks the short greeting; the Speak button then adds the longer
        // text.
        Assert.Equal("en-GB: Hello", voices.Spoken[0]);
        Assert.StartsWith("en-GB: Hello world!\n", voices.Spoken[1], StringComparison.Ordinal);
    }
}
